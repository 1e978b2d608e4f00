import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, of, switchMap, take } from 'rxjs';
import { AlterarHorariosComponent } from '@app/cart-delivery/pages/entrega-retirada/horarios/alterar-horarios.component';
import { whileInFront } from '@app/core/device/while-in-front';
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
    // A reload forgets the type, unless a purchase brings it back: without one there are no slots to show.
    const { compraLida$, compraConhecida$ } = this.compraEmProcessoFacade;
    compraLida$
      .pipe(
        // One that ends while the customer is here leads on by itself.
        switchMap(() => compraConhecida$.pipe(take(1))),
        catchError(() => of(null)),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe((compra) => {
        if (compra || this.tipoEntrega()) return;
        void this.router.navigateByUrl('/entrega-retirada/alterar-entrega-retirada', { replaceUrl: true });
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
