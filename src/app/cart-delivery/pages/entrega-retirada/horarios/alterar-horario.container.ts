import { Component, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, of, switchMap } from 'rxjs';
import { AlterarHorariosComponent } from '@app/cart-delivery/pages/entrega-retirada/horarios/alterar-horarios.component';
import { injectInFront } from '@app/core/device/in-front';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Another slot, on the way back to the summary or to the payment. */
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
  /** After a reload an open purchase's own type may be what couldn't be read. */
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
    // A reload forgets the type, and a changed cart or the end of a purchase drops it: there are no slots to show then.
    effect(() => {
      tinhaCompra ||= Boolean(this.compra());
      if (this.tipoEntrega() || this.compra() || compraConhecida() === undefined) return;
      // One that is paid or given up here leads on by itself.
      if (encerrando() || !isInFront()) return;
      // A purchase that was paid elsewhere has left no cart, and without one there are no types.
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
