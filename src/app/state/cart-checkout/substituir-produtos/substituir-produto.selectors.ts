import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  indisponiveisAdapter,
  substituirProdutoFeatureKey,
  type SubstituirProdutoState,
  substitutosAdapter,
} from '@app/state/cart-checkout/substituir-produtos/substituir-produto.reducer';

const { selectAll: selectIndisponiveis } = indisponiveisAdapter.getSelectors();
const { selectAll: selectSubstitutos } = substitutosAdapter.getSelectors();

class SubstituirProdutoSelectors extends BaseSelectors<SubstituirProdutoState> {
  getProdutoIndisponivelId() {
    return this.select(({ data }) => data.produtoIndisponivelId);
  }

  getProdutosIndisponiveisArray() {
    return this.select(({ data }) => selectIndisponiveis(data.produtosIndisponiveis));
  }

  getProdutosIndisponiveis() {
    return this.select(({ data }) => data.produtosIndisponiveis.entities);
  }

  getProdutoIndisponivelSelecionado() {
    return this.select(
      ({ data: { produtoIndisponivelId: id, produtosIndisponiveis } }) =>
        (id !== null && produtosIndisponiveis.entities[id]) || null,
    );
  }

  getProdutosSubstitutos() {
    return this.select(({ data }) => data.produtosSubstitutos.entities);
  }

  /** Without what is left of a substitution that was given up. */
  getProdutosSubstitutosArray() {
    return this.select(({ data: { produtosSubstitutos, produtosIndisponiveis } }) =>
      selectSubstitutos(produtosSubstitutos).filter(
        ({ idProdutoIndisponivel }) => produtosIndisponiveis.entities[idProdutoIndisponivel],
      ),
    );
  }

  getProdutoSubstitutoSelecionado() {
    return this.select(
      ({ data: { produtoIndisponivelId: id, produtosSubstitutos } }) =>
        (id !== null && produtosSubstitutos.entities[id]) || null,
    );
  }
}

export const substituirProdutoSelectors = new SubstituirProdutoSelectors(substituirProdutoFeatureKey);
