import { createSelector } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { type ProdutoCompraFidelidade } from '@app/core/models/desconto';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { fidelidadeFeatureKey, type FidelidadeState } from '@app/state/cart-checkout/fidelidade/fidelidade.reducer';

class FidelidadeSelectors extends BaseSelectors<FidelidadeState> {
  getIsFidelidadeAtivo() {
    return this.select(({ fidelidadeConfiguracoes }) => fidelidadeConfiguracoes?.propz?.ativo ?? false);
  }

  getFidelidadeConfiguracoes() {
    return this.select(({ fidelidadeConfiguracoes }) => fidelidadeConfiguracoes);
  }

  getProdutosComDescontosFidelidade() {
    return this.select(({ data }) => data?.produtos.filter(({ descontos }) => descontos.length > 0) ?? []);
  }

  getTotalDescontosProdutos() {
    return createSelector(this.getProdutosComDescontosFidelidade(), (produtos) =>
      sumBy(
        produtos.flatMap(({ descontos }) => descontos),
        ({ descontoUnitario, quantidade }) => Number(descontoUnitario) * Number(quantidade),
      ),
    );
  }

  getTotalDescontosCompra() {
    return this.select(({ data }) => sumBy(data?.descontos ?? [], ({ valor }) => Number(valor)));
  }

  getTotalDescontosFidelidade() {
    return createSelector(
      this.getTotalDescontosCompra(),
      this.getTotalDescontosProdutos(),
      (compra, produtos) => compra + produtos,
    );
  }

  /** The discounted products, for the product cards. `desconto` is the price of one unit after the discounts. */
  getProdutosDescontosFidelidadeAsProdutoCompra() {
    return createSelector(this.getProdutosComDescontosFidelidade(), (produtos) =>
      produtos.map(({ id, descricao, preco, quantidade, imagem, descontos }): ProdutoCompraFidelidade => ({
        id,
        produto_id: id,
        descricao,
        quantidade,
        preco,
        preco_venda: preco,
        desconto: preco - sumBy(descontos, ({ descontoUnitario }) => Number(descontoUnitario)),
        imagem,
        possui_unidade_diferente: false,
        quantidade_unidade_diferente: 1,
        disponivel: true,
        link: '',
        unidade_sigla: 'UN',
      })),
    );
  }
}

export const fidelidadeSelectors = new FidelidadeSelectors(fidelidadeFeatureKey);
