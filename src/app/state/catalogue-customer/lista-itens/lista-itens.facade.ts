import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { listaItensSelectors } from '@app/state/catalogue-customer/lista-itens/lista-itens.selectors';

@Injectable({ providedIn: 'root' })
export class ListaItensFacade {
  private readonly store = inject(Store);

  /** The list to which the products belong. If only one department was requested, also the id of this department. */
  readonly pedido$ = this.store.select(listaItensSelectors.getPedido);
  readonly itensDaLista$ = this.store.select(listaItensSelectors.getItensMinhaListaArray);
  readonly itensDaListaTipoCarrinho$ = this.store.select(listaItensSelectors.getItensMinhaListaTipoCarrinho);
  readonly pagina$ = this.store.select(listaItensSelectors.getPagina);
  readonly loaded$ = this.store.select(listaItensSelectors.isLoaded);
  readonly hasError$ = this.store.select(listaItensSelectors.hasError);
  readonly error$ = this.store.select(listaItensSelectors.getError);
  /** True if the store has answered all changes of shopping lists. */
  readonly tudoRespondido$ = this.store.select(listaItensSelectors.isTudoRespondido);
  readonly itemAdicionado$ = inject(Actions).pipe(ofType(ListaItensActions.editItemListaSuccess));
  private readonly loading = this.store.selectSignal(listaItensSelectors.isLoading);

  getItensMinhaLista(listaId: number, departamentoId?: number): void {
    this.store.dispatch(ListaItensActions.getItensMinhaLista({ listaId, departamentoId }));
  }

  /**
   * Does nothing while products are loading, because this method is called many times when the customer scrolls to the
   * end. After a failure, the next call tries again.
   */
  nextPage(listaId: number, departamentoId?: number): void {
    if (!this.loading()) this.store.dispatch(ListaItensActions.nextPage({ listaId, departamentoId }));
  }

  /** Sets the quantity of a product on the list. The quantity 0 removes the product. */
  editItemLista(produto_id: number, quantidade: number, listaId: number, showMessage = true): void {
    this.store.dispatch(ListaItensActions.editItemLista({ produto_id, quantidade, listaId, showMessage }));
  }

  /** Puts a product on the list. A product that is on the list already keeps its quantity. */
  addItemLista(produto_id: number, listaId: number): void {
    this.store.dispatch(ListaItensActions.addItemLista({ produto_id, listaId }));
  }

  addItensListaCarrinho(listaId: number): void {
    this.store.dispatch(ListaItensActions.addItensListaCarrinho({ listaId }));
  }
}
