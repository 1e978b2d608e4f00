import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, EMPTY, filter, Subject, switchMap, takeUntil } from 'rxjs';
import { AlterarEntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/alterar-entrega-retirada.component';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { LimiteItensService } from '@app/cart-delivery/pages/entrega-retirada/tipos/limite-itens.service';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoNecessarioService } from '@app/state/cart-checkout/endereco/endereco-necessario.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';

/** The page on which the customer chooses a type of delivery or pick-up. */
@Component({
  selector: 'qor-alterar-entrega-retirada-container',
  imports: [AlterarEntregaRetiradaComponent],
  template: `
    <qor-alterar-entrega-retirada
      class="qor-page-content"
      [isLoading]="isLoading()"
      [isRetirada]="isEntrega() === false"
      [tiposEntrega]="tipos()"
      [tipoSelecionado]="tipoSelecionado()"
      [naoLidos]="naoLidos() === 'tipos'"
      (tentarDeNovo)="tipoEntregaFacade.getTiposEntregasEndereco()"
      (tipoEntregaChange)="handleTipoEntregaChange($event)"
      (goBackClick)="voltar()"
    />
  `,
})
export class AlterarEntregaRetiradaContainerComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly goBackService = inject(GoBackService);
  protected readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly limiteItensService = inject(LimiteItensService);
  private readonly validaEntregaService = inject(ValidaEntregaService);
  private readonly enderecoSemEntregaService = inject(EnderecoSemEntregaService);
  private readonly enderecoNecessarioService = inject(EnderecoNecessarioService);
  private readonly compra = toSignal(inject(CompraEmProcessoFacade).compraEmProcesso$);

  protected readonly isLoading = toSignal(this.tipoEntregaFacade.loading$, { initialValue: false });
  protected readonly isEntrega = toSignal(this.tipoEntregaFacade.isEntrega$);
  protected readonly tipos = toSignal(this.tipoEntregaFacade.tiposEntregas$, { initialValue: [] });
  protected readonly tipoSelecionado = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$);
  protected readonly naoLidos = toSignal(this.tipoEntregaFacade.naoLidos$);

  private readonly saiu$ = new Subject<void>();

  ionViewWillEnter(): void {
    this.enderecoSemEntregaService.semEntrega$
      .pipe(
        switchMap(() => this.enderecoSemEntregaService.outraLojaEntrega$),
        switchMap((outraLoja) => {
          const outroEndereco = this.compra() ? 'Selecionar outro Endereço' : 'Adicionar Novo Endereço';
          if (!outraLoja) return this.enderecoSemEntregaService.perguntar(outroEndereco);
          // Without `replaceUrl`, a back button on the delivery page would open this page, which would open the
          // delivery page again.
          void this.router.navigateByUrl('/entrega-retirada', { replaceUrl: true });
          return EMPTY;
        }),
        takeUntil(this.saiu$),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((outroEndereco) => {
        if (outroEndereco && this.enderecoSemEntregaService.devolverCompra()) return;
        this.tipoEntregaFacade.setFormaEntrega(outroEndereco);
        // With an open purchase, stay on this page, which now lists the types of pick-up. The store needn't be chosen:
        // an open purchase can't change its store.
        if (this.compra()) return;
        this.tipoEntregaFacade.resetTiposEntregaSelecionada();
        if (outroEndereco) this.enderecoFacade.novoEnderecoDeEntrega();
        void this.router.navigateByUrl(outroEndereco ? '/minha-conta/endereco' : '/entrega-retirada');
      });
    this.tipoEntregaFacade.getTiposEntregasEndereco();
    // If the customer has no address, ask for one first: the back end lists delivery types only for an address, even
    // the types for a pick-up.
    this.enderecoFacade.enderecoEntregaConhecido$
      .pipe(
        catchError(() => EMPTY),
        filter((endereco) => endereco === null && !this.compra()),
        takeUntil(this.saiu$),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => {
        // If the customer has come back from the address form without saving, go back once more instead of opening the
        // form again.
        if (this.goBackService.isHistoryStep) this.goBackService.goBack('/resumo-compra');
        else this.enderecoNecessarioService.pedir();
      });
  }

  ionViewWillLeave(): void {
    this.saiu$.next();
  }

  protected handleTipoEntregaChange(tipo: TipoEntrega): void {
    this.limiteItensService.conferirLimite(tipo).subscribe((aceita) => {
      if (!aceita) return;
      this.tipoEntregaFacade.selectTipoEntrega(tipo.id);
      void this.router.navigateByUrl('/entrega-retirada/alterar-horario');
    });
  }

  protected voltar(): void {
    this.validaEntregaService.validaEntrega();
    void this.router.navigateByUrl(this.compra() ? '/pagamento' : '/resumo-compra');
  }
}
