/*
 * Stores the unavailable products, the chosen replacements and the id of the product being
 * handled. Both tables are keyed by the id of the unavailable product, so one selected id finds
 * the product and its replacement. The status follows the cart request: loading when it is asked
 * for, error when it fails, and back to the start with everything else on `resetProdutos`.
 */
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ProdutoIndisponivel, type ProdutoSubstituto } from '@app/core/models/substituicao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { SubstituirProdutoActions } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.actions';

export const substituirProdutoFeatureKey = 'substituir-produto';

interface SubstituirProdutoData {
  produtosIndisponiveis: EntityState<ProdutoIndisponivel>;
  /** The replacements that the customer has chosen: at most one for each unavailable product. */
  produtosSubstitutos: EntityState<ProdutoSubstituto>;
  /** The unavailable product for which the customer is choosing a replacement. */
  produtoIndisponivelId: number | null;
}

export type SubstituirProdutoState = BaseState<SubstituirProdutoData, null>;

export const indisponiveisAdapter = createEntityAdapter<ProdutoIndisponivel>({
  selectId: ({ produto_id }) => produto_id,
});
/**
 * The key is the product being replaced, not the replacement's own `produto_id`, so one product
 * can stand in for several. If product 7 replaces product 1 with 2 units and product 2 with 3,
 * both entries are kept, and the effects add them up to 5 when sending.
 */
export const substitutosAdapter = createEntityAdapter<ProdutoSubstituto>({
  selectId: ({ idProdutoIndisponivel }) => idProdutoIndisponivel,
});

export const initialSubstituirProdutoState: SubstituirProdutoState = {
  data: {
    produtosIndisponiveis: indisponiveisAdapter.getInitialState(),
    produtosSubstitutos: substitutosAdapter.getInitialState(),
    produtoIndisponivelId: null,
  },
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Merges one level deep: a table passed in `novos` replaces the old one whole, so callers build it
 * from the current table. Status and error stay as they were.
 */
const comDados = (state: SubstituirProdutoState, novos: Partial<SubstituirProdutoData>): SubstituirProdutoState => ({
  ...state,
  data: { ...state.data, ...novos },
});

/**
 * The success of the cart request has no case here on purpose of order: reducers run before
 * effects, and `resetProdutos$` must still find the loading status to know that the success
 * belongs to a replacement. It then dispatches `resetProdutos`, which clears the state.
 */
export const substituirProdutoReducer = createReducer(
  initialSubstituirProdutoState,
  on(SubstituirProdutoActions.inserirProdutosIndisponiveis, (state, { produtos }) =>
    comDados(state, {
      produtosIndisponiveis: indisponiveisAdapter.setAll(produtos, state.data.produtosIndisponiveis),
    }),
  ),
  on(SubstituirProdutoActions.atualizarProdutoSubstituto, (state, { produto, idProdutoIndisponivel }) =>
    comDados(state, {
      produtosSubstitutos: substitutosAdapter.setOne(
        { ...produto, idProdutoIndisponivel },
        state.data.produtosSubstitutos,
      ),
    }),
  ),
  on(SubstituirProdutoActions.removerProdutoSubstituto, (state, { idProdutoIndisponivel }) =>
    comDados(state, {
      produtosSubstitutos: substitutosAdapter.removeOne(idProdutoIndisponivel, state.data.produtosSubstitutos),
    }),
  ),
  on(SubstituirProdutoActions.setIdProdutoIndisponivel, (state, { idProdutoIndisponivel }) =>
    comDados(state, { produtoIndisponivelId: idProdutoIndisponivel }),
  ),
  on(SubstituirProdutoActions.adicionarItensAoCarrinho, (state): SubstituirProdutoState => ({
    ...state,
    status: RequestStatus.LOADING,
  })),
  on(CarrinhoItensActions.setListaItensCarrinhoFailure, (state): SubstituirProdutoState => ({
    ...state,
    status: RequestStatus.ERROR,
  })),
  on(SubstituirProdutoActions.resetProdutos, () => initialSubstituirProdutoState),
);
