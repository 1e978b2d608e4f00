import { createSelector } from '@ngrx/store';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  listaItensAdapter,
  listaItensFeatureKey,
  type ListaItensState,
} from '@app/state/catalogue-customer/lista-itens/lista-itens.reducer';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';

const { selectAll } = listaItensAdapter.getSelectors();

class ListaItensSelectors extends BaseSelectors<ListaItensState> {
  readonly getItensMinhaListaArray = this.select(({ data }) => selectAll(data));
  readonly getPedido = this.select(({ pedido }) => pedido);

  /**
   * Returns the quantities of the products on the list, in the format that product cards expect from the cart. Includes
   * changes that the store hasn't answered yet. If the store refuses a change, the old quantity shows again.
   */
  readonly getItensMinhaListaTipoCarrinho = createSelector(
    this.getItensMinhaListaArray,
    this.getPedido,
    this.select(({ porResponder }) => porResponder),
    (itens, pedido, porResponder): Record<number, MercadoriaCarrinho> => {
      const mudancas = porResponder.filter(
        ({ listaId, quantidade }) => listaId === pedido?.listaId && quantidade !== undefined,
      );
      return Object.fromEntries(
        [...itens, ...mudancas].map(({ produto_id, quantidade }) => [
          produto_id,
          { item_id: produto_id, quantidade: quantidade || 0, observacao: '' },
        ]),
      );
    },
  );

  readonly isTudoRespondido = this.select(({ porResponder }) => !porResponder.length);
  readonly getPagina = this.select(({ pagina }) => pagina);
  /**
   * The page that the action `nextPage` has asked for; 0 once it is read. Also 0 while a change is unanswered, because a
   * removal moves products to other pages.
   */
  readonly getPaginaPedida = this.select(({ pagina, porResponder, status }) =>
    pagina && temMais(pagina) && status !== RequestStatus.SUCCESS && !porResponder.length ? pagina.page + 1 : 0,
  );
}

export const listaItensSelectors = new ListaItensSelectors(listaItensFeatureKey);
