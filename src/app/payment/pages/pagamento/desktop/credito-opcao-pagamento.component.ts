import { Component, computed, inject, input, linkedSignal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { provideNgxMask } from 'ngx-mask';
import { filter } from 'rxjs';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type TipoCartao } from '@app/core/models/tabelas/tipo-pagamento';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { PagamentoTextoPipe } from '@app/core/shared/pipes/pagamento-texto.pipe';
import {
  cartoesAceitos,
  getFormaPagamentoPorCartaoSalvo,
  portadorDoCartaoSalvo,
} from '@app/payment/pages/pagamento/cartao-salvo';
import { PagamentoCartaoComponent } from '@app/payment/pages/pagamento/formulario-cartao/pagamento-cartao.component';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SelectModule } from '@app/ui-kit/select/select.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

/** A tab of the wide payment page, for paying with a saved card or with a new card. */
@Component({
  selector: 'qor-credito-opcao-pagamento',
  imports: [
    ButtonsModule,
    FieldModule,
    NaoLidoComponent,
    MascaraDirective,
    PagamentoCartaoComponent,
    PagamentoTextoPipe,
    ReactiveFormsModule,
    SelectableCardModule,
    SelectModule,
  ],
  providers: [provideNgxMask()],
  templateUrl: './credito-opcao-pagamento.component.html',
  styleUrls: ['./opcao-pagamento.scss', './credito-opcao-pagamento.component.scss'],
})
export class CreditoOpcaoPagamentoComponent {
  private readonly dialogService = inject(DialogService);
  protected readonly cartaoFacade = inject(CartaoFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly pagamentoService = inject(PagamentoService);
  protected readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);

  readonly tipo = input.required<TipoCartao>();

  private readonly todosCartoes = toSignal(this.cartaoFacade.cartoes$, { initialValue: [] });
  private readonly pagamentos = toSignal(this.formaPagamentosFacade.pagamentos$);
  /** Only the tab for credit cards has saved cards. */
  protected readonly cartoes = computed(() =>
    this.tipo() === 'credito' ? cartoesAceitos(this.todosCartoes(), this.pagamentos()?.online.credito) : [],
  );
  protected readonly cartoesNaoLidos = toSignal(this.cartaoFacade.naoLidos$, { initialValue: false });
  /**
   * True if the tab shows the form for a new card instead of the saved cards. Stays true if the saved cards load after
   * the customer has begun to type.
   */
  protected readonly cadastrandoNovoCartao = linkedSignal<boolean, boolean>({
    source: () => this.cartoes().length === 0,
    computation: (semNenhum) => semNenhum || untracked(() => this.formulario()?.form.dirty ?? false),
  });
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$);
  private readonly forma = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$);
  /** Null if no payment method is selected, or if the customer has typed a new card. */
  protected readonly cartaoSelecionadoId = computed(() =>
    this.forma() ? (this.compra()?.portador?.card_id ?? null) : null,
  );
  protected readonly parcelas = toSignal(this.pagamentoService.parcelas$, { initialValue: [] });
  protected readonly parcelaSelecionada = toSignal(this.pagamentoService.parcelaSelecionada$);

  protected readonly cc_cvv = new FormControl('', { nonNullable: true, validators: Validators.required });
  private readonly formulario = viewChild(PagamentoCartaoComponent);

  constructor() {
    // The payment page keeps its fields while another page covers it: clear the security code once the purchase has
    // ended.
    this.compraEmProcessoFacade.compraEncerrada$.pipe(takeUntilDestroyed()).subscribe(() => this.cc_cvv.reset());
  }

  /**
   * Stores the typed card data with the purchase. Returns false if a field is empty or invalid: that field then shows a
   * message.
   */
  preparar(): boolean {
    if (this.cadastrandoNovoCartao()) return this.formulario()?.submit() ?? false;
    if (this.cartaoSelecionadoId() === null) return true; // the payment page then asks for a payment method
    this.cc_cvv.markAsTouched();
    if (this.cc_cvv.valid) this.compraEmProcessoFacade.updateCvv(this.cc_cvv.value);
    return this.cc_cvv.valid;
  }

  /** Selects the payment method of the card in the form again. Must be called when the customer returns to this tab. */
  retomar(): void {
    this.formulario()?.retomar();
  }

  protected cadastrarNovoCartao(): void {
    this.deselecionarCartao();
    this.cadastrandoNovoCartao.set(true);
  }

  /** Closes the form for a new card, and shows the saved cards again. */
  protected cancelarNovoCartao(): void {
    // After a refused payment, the card from the form is still selected.
    this.deselecionarCartao();
    this.cadastrandoNovoCartao.set(false);
  }

  protected alterarCartaoSelecionado(cartao: CartaoSalvo): void {
    this.cc_cvv.reset();
    const forma = getFormaPagamentoPorCartaoSalvo(cartao, this.pagamentos()?.online.credito ?? []);
    if (!forma) return;
    this.cartaoFacade.setCartaoSelecionado(cartao.id);
    this.formaPagamentosFacade.selectFormaPagamento(forma.id);
    this.compraEmProcessoFacade.setPortador(portadorDoCartaoSalvo(cartao.id));
  }

  protected selecionarParcela(numero: unknown): void {
    if (Number(numero) && String(numero) !== this.parcelaSelecionada()?.value) {
      this.compraEmProcessoFacade.updateParcelas(Number(numero));
    }
  }

  protected handleDeleteCartaoClick(event: Event, { id, numero_cartao }: CartaoSalvo): void {
    event.stopPropagation();
    this.dialogService
      .perguntar({
        title: 'Excluir forma de pagamento?',
        subTitle: `O cartão com final ${numero_cartao.slice(-4)} não poderá mais ser utilizado em compras futuras. Deseja realmente excluir esse cartão?`,
        buttonConfirmText: 'Excluir',
        buttonCancelText: 'Não Excluir',
      })
      .pipe(filter(Boolean))
      .subscribe(() => {
        if (id === this.cartaoSelecionadoId()) this.deselecionarCartao();
        this.cartaoFacade.deletarCartaoSemDialog(id);
      });
  }

  private deselecionarCartao(): void {
    this.cc_cvv.reset();
    this.cartaoFacade.setCartaoSelecionado(null);
    this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
  }
}
