import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { type FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';

/** Provided only by `PagarCompraModule`, because this facade does nothing without the effects of that module. */
@Injectable()
export class PagarCompraFacade {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly encerrando = this.store.selectSignal(compraEmProcessoSelectors.isEncerrando);

  /** Pays the purchase. Does nothing while the purchase is already being paid or given up, or during a page change. */
  finalizarCompra(filialId: number, payload: FinalizacaoCompra): void {
    if (this.encerrando() || this.router.currentNavigation()) return;
    this.store.dispatch(CompraEmProcessoActions.finalizarCompra({ filialId, payload }));
  }

  verificarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): void {
    this.store.dispatch(CompraEmProcessoActions.verificarPagamentoDigital({ filialId, compraId, compraPagamentoId }));
  }

  cancelarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): void {
    this.store.dispatch(CompraEmProcessoActions.cancelarPagamentoDigital({ filialId, compraId, compraPagamentoId }));
  }
}
