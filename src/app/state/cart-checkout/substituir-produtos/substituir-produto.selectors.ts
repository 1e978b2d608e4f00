/*
 * Turns the stored tables into what the facade and effects read: arrays for the lists, and single
 * entries for the selected product. The selected id is looked up in both tables, which works
 * because they share the same key.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  indisponiveisAdapter,
  substituirProdutoFeatureKey,
  type SubstituirProdutoState,
  substitutosAdapter,
} from '@app/state/cart-checkout/substituir-produtos/substituir-produto.reducer';

/**
 * Without a parent selector these functions take the table itself, not the whole store state.
 */
const { selectAll: selectIndisponiveis } = indisponiveisAdapter.getSelectors();
const { selectAll: selectSubstitutos } = substitutosAdapter.getSelectors();

class SubstituirProdutoSelectors extends BaseSelectors<SubstituirProdutoState> {
  readonly getProdutosIndisponiveisArray = this.select(({ data }) => selectIndisponiveis(data.produtosIndisponiveis));

  /**
   * Comparing with null lets an id of 0 be looked up too. The final `|| null` turns an id without
   * an entry into null instead of undefined.
   */
  readonly getProdutoIndisponivelSelecionado = this.select(
    ({ data: { produtoIndisponivelId: id, produtosIndisponiveis } }) =>
      (id !== null && produtosIndisponiveis.entities[id]) || null,
  );

  /** Leaves out replacements for products that are no longer in the list of unavailable products. */
  readonly getProdutosSubstitutosArray = this.select(({ data: { produtosSubstitutos, produtosIndisponiveis } }) =>
    selectSubstitutos(produtosSubstitutos).filter(
      ({ idProdutoIndisponivel }) => produtosIndisponiveis.entities[idProdutoIndisponivel],
    ),
  );

  /**
   * Null means either that no product is selected or that the selected one has no replacement yet.
   */
  readonly getProdutoSubstitutoSelecionado = this.select(
    ({ data: { produtoIndisponivelId: id, produtosSubstitutos } }) =>
      (id !== null && produtosSubstitutos.entities[id]) || null,
  );
}

export const substituirProdutoSelectors = new SubstituirProdutoSelectors(substituirProdutoFeatureKey);
