/*
 * Loads the cashback balance and statement from the facade and turns its state into the flags that
 * the page component shows. Each entry to the page and each retry restarts from now, with one
 * request for the balance and one for the newest period. Two date fields remember the last period
 * requested, and loading more moves them back in time. Failures are split in two groups by
 * `isIncerta`: the uncertain ones set `naoLido`, the others set `erro`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { subDays } from 'date-fns';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ExtratoCashbackItem } from '@app/core/models/cashback';
import { ExtratoCashbackComponent } from '@app/orders-rewards/pages/extrato-cashback/extrato-cashback.component';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** In days. Each request reads the movements of a period of this length. */
const periodoExtrato = 90;

/** The cashback page. It begins with the latest movements; each press on "Mais movimentações" adds an older period. */
@Component({
  selector: 'qor-extrato-cashback-container',
  imports: [ExtratoCashbackComponent],
  template: `
    <qor-extrato-cashback
      class="qor-page-content"
      [saldo]="saldo()"
      [extrato]="extrato()"
      [aguardaExtrato]="extrato() === extratoAnterior()"
      [loading]="loading()"
      [erro]="erro()"
      [naoLido]="naoLido()"
      [ultimaAtualizacao]="ultimaAtualizacao()"
      [exibirCarregarMais]="extratoCompleto() === false"
      [exibirAlterarSenha]="isAlterarSenhaAtivo() === true"
      (alterarSenha)="alterarSenha()"
      (carregarMais)="carregarMais()"
      (faleConosco)="faleConosco()"
      (tentarDeNovo)="carregar()"
    />
  `,
})
export class ExtratoCashbackContainerComponent {
  private readonly router = inject(Router);
  private readonly cashbackFacade = inject(CashbackFacade);

  protected readonly saldo = toSignal(this.cashbackFacade.saldoCashback$, { initialValue: 0 });
  protected readonly extrato = toSignal(this.cashbackFacade.extratoCashback$, { initialValue: [] });
  /**
   * The value of `extrato` when the statement was last requested. Each answer brings a new array: while `extrato` is
   * still the old array, the answer hasn't arrived.
   */
  protected readonly extratoAnterior = signal<ExtratoCashbackItem[]>([]);
  protected readonly loading = toSignal(this.cashbackFacade.loading$, { initialValue: false });
  protected readonly ultimaAtualizacao = toSignal(this.cashbackFacade.ultimaAtualizacaoSaldo$, { initialValue: null });
  /**
   * Undefined until the facade emits. The template compares with `false`, so the button for more
   * movements stays hidden until the statement is known to be incomplete.
   */
  protected readonly extratoCompleto = toSignal(this.cashbackFacade.extratoCompleto$);
  protected readonly isAlterarSenhaAtivo = toSignal(this.cashbackFacade.isAlterarSenhaAtivo$);

  private readonly saldoError = toSignal(this.cashbackFacade.saldoCashbackError$);
  private readonly extratoError = toSignal(this.cashbackFacade.extratoCashbackError$);
  /**
   * Holds from zero to two failures, because an error that is unset is dropped.
   */
  private readonly falhas = computed(() => [this.saldoError(), this.extratoError()].filter((error) => !!error));
  protected readonly naoLido = computed(() => this.falhas().some(isIncerta));
  private readonly exibeCashback = toSignal(this.cashbackFacade.exibeCashback$, { initialValue: false });
  private readonly cliente = toSignal(inject(ClienteFacade).cliente$);
  /**
   * True if the customer is loaded without `informacoes_cashback`, if the balance has an update
   * time but `exibeCashback` is false, or if a failure isn't uncertain. While the customer or the
   * balance is still unknown, its condition stays false. `every` returns true for an empty list,
   * so having no failures isn't an error. With one uncertain failure and one of the other kind,
   * both `naoLido` and `erro` are true.
   */
  protected readonly erro = computed(() => {
    const cliente = this.cliente();
    const semAcesso = Boolean(cliente && cliente.informacoes_cashback === undefined);
    const semSaldo = this.ultimaAtualizacao() !== null && !this.exibeCashback();
    return semAcesso || semSaldo || !this.falhas().every(isIncerta);
  });

  private dataInicialExtrato = new Date();
  private dataFinalExtrato = new Date();

  ionViewWillEnter(): void {
    this.carregar();
  }

  protected carregar(): void {
    // Must come before the request: if the new array arrived first, it would be stored as the old
    // one and the page would keep waiting.
    this.extratoAnterior.set(this.extrato());
    this.dataFinalExtrato = new Date();
    this.dataInicialExtrato = subDays(this.dataFinalExtrato, periodoExtrato);
    this.cashbackFacade.getSaldoCashback();
    this.cashbackFacade.getExtratoCashback(this.dataInicialExtrato.toISOString(), this.dataFinalExtrato.toISOString());
  }

  protected carregarMais(): void {
    // The new period ends where the last one began. The first request covers the last 90 days, and
    // the next covers days 90 to 180 before the same moment. `extratoAnterior` isn't touched, so
    // loading more doesn't start the waiting state again.
    this.dataFinalExtrato = this.dataInicialExtrato;
    this.dataInicialExtrato = subDays(this.dataFinalExtrato, periodoExtrato);
    this.cashbackFacade.carregarMaisExtratoCashback(
      this.dataInicialExtrato.toISOString(),
      this.dataFinalExtrato.toISOString(),
    );
  }

  protected alterarSenha(): void {
    void this.router.navigateByUrl('/cashback/alterar-senha');
  }

  protected faleConosco(): void {
    void this.router.navigateByUrl('/fale-conosco');
  }
}
