/*
 * Derives from the loyalty state what the pages show: whether the programme is active, the
 * discounted products and the total discount. The product list is filtered once and then feeds
 * both the product total and the product cards.
 */
import { createSelector } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { type ProdutoCompraFidelidade } from '@app/core/models/desconto';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { fidelidadeFeatureKey, type FidelidadeState } from '@app/state/cart-checkout/fidelidade/fidelidade.reducer';

class FidelidadeSelectors extends BaseSelectors<FidelidadeState> {
  /**
   * Missing settings, a missing `propz` or a missing `ativo` all give false.
   */
  readonly getIsFidelidadeAtivo = this.select(
    ({ fidelidadeConfiguracoes }) => fidelidadeConfiguracoes?.propz?.ativo ?? false,
  );

  readonly getFidelidadeConfiguracoes = this.select(({ fidelidadeConfiguracoes }) => fidelidadeConfiguracoes);

  /**
   * Products without a discount are left out; with no `data` the list is empty, so the selectors
   * built on it need no null check.
   */
  readonly getProdutosComDescontosFidelidade = this.select(
    ({ data }) => data?.produtos.filter(({ descontos }) => descontos.length > 0) ?? [],
  );

  /**
   * Each discount counts once per unit: 1.50 on 2 units and 0.50 on 3 units give 3.00 + 1.50 =
   * 4.50. `Number` makes the sum numeric even if a value arrives as text.
   */
  readonly getTotalDescontosProdutos = createSelector(this.getProdutosComDescontosFidelidade, (produtos) =>
    sumBy(
      produtos.flatMap(({ descontos }) => descontos),
      ({ descontoUnitario, quantidade }) => Number(descontoUnitario) * Number(quantidade),
    ),
  );

  /**
   * Discounts on the purchase as a whole, which have no quantity to multiply by. Gives 0 when
   * there is no `data`.
   */
  readonly getTotalDescontosCompra = this.select(({ data }) =>
    sumBy(data?.descontos ?? [], ({ valor }) => Number(valor)),
  );

  readonly getTotalDescontosFidelidade = createSelector(
    this.getTotalDescontosCompra,
    this.getTotalDescontosProdutos,
    (compra, produtos) => compra + produtos,
  );

  /** The discounted products, for the product cards. `desconto` is the price of one unit after the discounts. */
  readonly getProdutosDescontosFidelidadeAsProdutoCompra = createSelector(
    this.getProdutosComDescontosFidelidade,
    (produtos) =>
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

export const fidelidadeSelectors = new FidelidadeSelectors(fidelidadeFeatureKey);
