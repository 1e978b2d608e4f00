/*
 * Gives the app plain methods for reporting what a customer does, and turns each call into one
 * action in the NgRx store. Nothing is converted or sent here, and no method returns a result, so
 * callers cannot tell whether an event went out.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { AnalyticsActions } from '@app/core/analytics/analytics.actions';
import { type ItemReportado } from '@app/core/analytics/item-ga4';
import { type Compra } from '@app/core/models/compra';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Produto } from '@app/core/models/produto';

@Injectable({ providedIn: 'root' })
export class AnalyticsFacade {
  private readonly store = inject(Store);

  visualizarItem(product: Produto): void {
    this.store.dispatch(AnalyticsActions.visualizarItem({ product }));
  }

  buscarItem(searchTerm: string): void {
    // Blank terms are dropped. Trimming serves the check only: " café " is reported with its
    // spaces.
    if (searchTerm.trim()) this.store.dispatch(AnalyticsActions.buscarItem({ searchTerm }));
  }

  addMinhaLista(product: Produto): void {
    this.store.dispatch(AnalyticsActions.addMinhaLista({ product }));
  }

  addToCarrinho(item: ItemReportado): void {
    this.store.dispatch(AnalyticsActions.addToCarrinho({ item }));
  }

  removerDoCarrinho(itens: ItemReportado[]): void {
    this.store.dispatch(AnalyticsActions.removerDoCarrinho({ itens }));
  }

  visualizaCarrinho(): void {
    this.store.dispatch(AnalyticsActions.visualizaCarrinho());
  }

  iniciarCheckout(): void {
    this.store.dispatch(AnalyticsActions.iniciarCheckout());
  }

  addEntregaInfo(compra: CompraEmProcesso): void {
    this.store.dispatch(AnalyticsActions.addEntregaInfo({ compra }));
  }

  /**
   * `compraEmProcesso` may be null. The event is still reported then, with a value of 0 and no
   * items.
   */
  addPagamentoInfo(tipoPagamentoId: number, compraEmProcesso: CompraEmProcesso | null): void {
    this.store.dispatch(AnalyticsActions.addPagamentoInfo({ tipoPagamentoId, compraEmProcesso }));
  }

  pagamento(pedido: Compra): void {
    this.store.dispatch(AnalyticsActions.pagamento({ pedido }));
  }

  cadastrar(): void {
    this.store.dispatch(AnalyticsActions.cadastrar());
  }

  login(): void {
    this.store.dispatch(AnalyticsActions.login());
  }
}
