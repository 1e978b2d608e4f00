import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, of, switchMap } from 'rxjs';
import { AlterarHorariosComponent } from '@app/cart-delivery/pages/entrega-retirada/horarios/alterar-horarios.component';
import { injectInFront } from '@app/core/navigation/in-front';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

@Component({
  selector: 'qor-alterar-horario-container',
  imports: [AlterarHorariosComponent],
  template: `
    <qor-alterar-horarios
      [isLoading]="isLoading()"
      [tipoEntrega]="tipoEntrega()"
      [horarioSelecionado]="horario()"
      [naoLidos]="naoLidos()"
      (horarioChange)="tipoEntregaFacade.selectHorarioTipoEntrega($event)"
      (tentarDeNovo)="lerHorarios()"
      (confirmClick)="confirm()"
    />
  `,
})
export class AlterarHorarioContainerComponent {
  private readonly router = inject(Router);
  protected readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$);

  protected readonly isLoading = toSignal(this.tipoEntregaFacade.loading$, { initialValue: false });
  protected readonly tipoEntrega = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$);
  protected readonly horario = toSignal(this.tipoEntregaFacade.horarioSelecionado$);
  private readonly buscandoTipo = toSignal(this.tipoEntregaFacade.buscandoSelecionado$, { initialValue: false });
  private readonly oQueFalta = toSignal(this.tipoEntregaFacade.naoLidos$);
  /**
   * True if the time slots couldn't be read, or if the delivery type of the open purchase couldn't be read after a
   * reload.
   */
  protected readonly naoLidos = computed(() => {
    const semTipo = !this.tipoEntrega() && !this.buscandoTipo() && Boolean(this.compra());
    return semTipo || Boolean(this.oQueFalta());
  });

  constructor() {
    const { compraLida$, compraConhecida$, encerrando$ } = this.compraEmProcessoFacade;
    const compraConhecida = toSignal(
      compraLida$.pipe(
        switchMap(() => compraConhecida$),
        catchError(() => of(null)),
      ),
    );
    const encerrando = toSignal(encerrando$);
    const isInFront = injectInFront();
    let tinhaCompra = false;
    // Open another page if no delivery type is chosen, because then there are no time slots to show. The type is
    // missing after a reload, or if a change of the cart has dropped it.
    effect(() => {
      tinhaCompra ||= Boolean(this.compra());
      if (this.tipoEntrega() || this.compra() || compraConhecida() === undefined) return;
      // While a purchase is being paid or given up, other code opens the next page.
      if (encerrando() || !isInFront()) return;
      // If there was an open purchase, it has probably been paid on another device. Open the summary then: there is no
      // cart to choose a delivery type for.
      const url = tinhaCompra ? '/resumo-compra' : '/entrega-retirada/alterar-entrega-retirada';
      void this.router.navigateByUrl(url, { replaceUrl: true });
    });
  }

  protected lerHorarios(): void {
    const tipo = this.tipoEntrega();
    if (tipo) this.tipoEntregaFacade.selectTipoEntrega(tipo.id);
    else this.compraEmProcessoFacade.getCompraEmProcesso();
  }

  protected confirm(): void {
    void this.router.navigateByUrl(this.compra() ? '/pagamento' : '/resumo-compra');
  }
}
