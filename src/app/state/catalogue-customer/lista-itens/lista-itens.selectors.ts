import { createSelector } from '@ngrx/store';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  listaItensAdapter,
  listaItensFeatureKey,
  type ListaItensState,
} from '@app/state/catalogue-customer/lista-itens/lista-itens.reducer';

const { selectAll } = listaItensAdapter.getSelectors();

class ListaItensSelectors extends BaseSelectors<ListaItensState> {
  getItensMinhaListaArray() {
    return this.select(({ data }) => selectAll(data));
  }

  /**
   * In the form of the cart's map, so that product cards can show the list's quantities. What was asked for on another
   * page counts before its answer: a press here goes on from there.
   */
  getItensMinhaListaTipoCarrinho() {
    return createSelector(
      this.getItensMinhaListaArray(),
      this.getListaId(),
      this.getPorResponder(),
      (itens, aberta, porResponder): Record<number, MercadoriaCarrinho> => {
        const pedidos = porResponder.filter(
          ({ listaId, quantidade }) => Number(listaId) === aberta && quantidade !== undefined,
        );
        return Object.fromEntries(
          [...itens, ...pedidos].map(({ produto_id, quantidade }) => [
            produto_id,
            { item_id: produto_id, quantidade: quantidade || 0, observacao: '' },
          ]),
        );
      },
    );
  }

  getPorResponder() {
    return this.select(({ porResponder }) => porResponder);
  }

  getListaId() {
    return this.select(({ listaId }) => listaId);
  }

  getItensFalharam() {
    return this.select(({ itensFalharam }) => itensFalharam);
  }

  getPagina() {
    return this.select(({ pagina }) => pagina);
  }
}

export const listaItensSelectors = new ListaItensSelectors(listaItensFeatureKey);
