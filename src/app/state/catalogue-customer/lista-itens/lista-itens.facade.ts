import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { asapScheduler, filter, map, merge, type Observable, observeOn } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { listaItensSelectors } from '@app/state/catalogue-customer/lista-itens/lista-itens.selectors';

/** The products of one shopping list. */
@Injectable({ providedIn: 'root' })
export class ListaItensFacade {
  private readonly store = inject(Store);

  /** Whose items these are. */
  readonly listaId$ = this.store.select(listaItensSelectors.getListaId());
  readonly itensDaLista$ = this.store.select(listaItensSelectors.getItensMinhaListaArray());
  readonly itensDaListaTipoCarrinho$ = this.store.select(listaItensSelectors.getItensMinhaListaTipoCarrinho());
  readonly pagina$ = this.store.select(listaItensSelectors.getPagina());
  readonly loaded$ = this.store.select(listaItensSelectors.isLoaded());
  readonly itensFalharam$ = this.store.select(listaItensSelectors.getItensFalharam());
  readonly error$ = this.store.select(listaItensSelectors.getError());
  readonly itemAdicionado$ = inject(Actions).pipe(ofType(ListaItensActions.editItemListaSuccess));
  readonly itemFalhou$ = inject(Actions).pipe(ofType(ListaItensActions.editItemListaFailure));

  getItensMinhaLista(listaId: number, departamentoId?: number): void {
    this.store.dispatch(ListaItensActions.getItensMinhaLista({ listaId, departamentoId }));
  }

  nextPage(listaId: number, departamentoId?: number): void {
    this.store.dispatch(ListaItensActions.nextPage({ listaId, departamentoId }));
  }

  /** Sets the quantity; 0 takes the product off the list. */
  editItemLista(produto_id: number, quantidade: number, listaId: number | string, showMessage = true): void {
    this.store.dispatch(ListaItensActions.editItemLista({ produto_id, quantidade, listaId, showMessage }));
  }

  addItemLista(produto_id: number, listaId: number): void {
    this.store.dispatch(ListaItensActions.addItemLista({ produto_id, listaId }));
  }

  /** Puts the whole list into the cart. */
  addItensListaCarrinho(listaId: number): void {
    this.store.dispatch(ListaItensActions.addItensListaCarrinho({ listaId }));
  }

  /**
   * Whatever uses a list at the store waits for it: all that was changed there is answered by then. False as soon as one of
   * the changes fails, or when they take too long.
   */
  mudancasFeitas(listaId: number): Observable<boolean> {
    const desta = (mudanca: { listaId: number | string }) => Number(mudanca.listaId) === listaId;
    return merge(
      this.itemFalhou$.pipe(
        filter(desta),
        map(() => false),
      ),
      this.store.select(listaItensSelectors.getPorResponder()).pipe(
        observeOn(asapScheduler), // the failure of the last one is heard of after the state has changed
        filter((porResponder) => !porResponder.some(desta)),
        map(() => true),
      ),
    ).pipe(comPaciencia);
  }

  resetItensMinhaLista(): void {
    this.store.dispatch(ListaItensActions.resetItensMinhaLista());
  }
}
