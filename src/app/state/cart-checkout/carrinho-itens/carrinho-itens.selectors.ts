import { createSelector } from '@ngrx/store';
import { type ItemCarrinho, type MercadoriaCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { agruparItens } from '@app/state/cart-checkout/carrinho-itens/agrupar-itens';
import {
  carrinhoItensAdapter,
  carrinhoItensFeatureKey,
  type CarrinhoItensState,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.reducer';
import {
  comMudancas,
  isDeCombo,
  linhaDe,
  type MudancaPendente,
} from '@app/state/cart-checkout/carrinho-itens/mudanca-pendente';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';

const { selectAll } = carrinhoItensAdapter.getSelectors();

const comoMercadoria = (
  { item_id = 0, quantidade }: { item_id?: number | undefined; quantidade: number },
  nota: ReturnType<typeof notaDe>,
): MercadoriaCarrinho => ({
  item_id,
  quantidade,
  observacao: typeof nota === 'string' ? nota : JSON.stringify(nota),
});

/**
 * Returns what the product cards show, by `mercadoria_id`. If a product has no line in the cart yet, its card shows the
 * customer's change from `mudancas`.
 */
const porMercadoria = (linhas: ItemCarrinho[], mudancas: MudancaPendente[]): Record<number, MercadoriaCarrinho> => ({
  ...Object.fromEntries(
    mudancas.map(({ payload }) => [payload.mercadoria_id, comoMercadoria(payload, payload.observacao ?? '')]),
  ),
  ...Object.fromEntries(linhas.map((linha) => [linha.mercadoria_id, comoMercadoria(linha, notaDe(linha))])),
});

const comoProdutoCompra = (item: ItemCarrinho): ProdutoCompra => ({
  id: item.produto_id,
  produto_id: item.produto_id,
  descricao: item.descricao,
  quantidade: item.quantidade,
  preco: item.preco,
  preco_venda: item.preco,
  possui_unidade_diferente: item.possui_unidade_diferente,
  quantidade_unidade_diferente: item.quantidade_unidade_diferente,
  disponivel: item.disponivel,
  link: item.link,
  imagem: item.imagem,
  unidade_sigla: item.unidade_sigla,
  ...(item.brinde && { brinde: true }),
});

class CarrinhoItensSelectors extends BaseSelectors<CarrinhoItensState> {
  /** The cart's lines as the store last sent them. */
  readonly getLinhasDaLoja = this.select((state) => (state.esvaziando ? [] : selectAll(state)));

  readonly getMudancas = this.select(({ mudancas }) => mudancas);
  private readonly comMudancas = createSelector(this.getLinhasDaLoja, this.getMudancas, comMudancas);

  /** The cart's lines for the screen, including the customer's changes that the store hasn't confirmed yet. */
  readonly getCarrinhoArray = createSelector(this.comMudancas, (linhas) =>
    linhas.filter(({ quantidade }) => quantidade > 0),
  );

  readonly getAllItensCarrinho = createSelector(this.getCarrinhoArray, (itens): Record<number, ItemCarrinho> =>
    Object.fromEntries(itens.map((item) => [item.item_id, item])),
  );

  private readonly semLinha = createSelector(this.getLinhasDaLoja, this.getMudancas, (linhas, mudancas) =>
    Object.values(mudancas).filter(({ payload }) => !linhaDe(linhas, payload)),
  );

  /** The products in the cart, by `mercadoria_id`. Leaves out combos, and gifts, which the customer can't change. */
  readonly getProdutosNoCarrinho = createSelector(this.comMudancas, this.semLinha, (linhas, mudancas) =>
    porMercadoria(
      linhas.filter(({ brinde, combo }) => !brinde && !combo),
      mudancas.filter(({ payload }) => !isDeCombo(payload)),
    ),
  );

  readonly getCombosNoCarrinho = createSelector(this.comMudancas, this.semLinha, (linhas, mudancas) =>
    porMercadoria(
      linhas.filter(({ combo }) => combo),
      mudancas.filter(({ payload }) => isDeCombo(payload)),
    ),
  );

  readonly getItensCarrinhoAgrupadosPorDepartamento = createSelector(this.getCarrinhoArray, agruparItens);
  readonly getItensAsProdutoCompra = createSelector(this.getCarrinhoArray, (itens) => itens.map(comoProdutoCompra));
  readonly isEsvaziando = this.select(({ esvaziando }) => esvaziando);

  readonly isCarrinhoLido = createSelector(
    this.select(({ conhecidos }) => conhecidos),
    carrinhoSelectors.isConhecido,
    (linhasConhecidas, totaisConhecidos) => linhasConhecidas && totaisConhecidos,
  );

  readonly getCarrinhoLido = createSelector(this.isCarrinhoLido, carrinhoSelectors.getData, (lido, carrinho) =>
    lido ? carrinho : null,
  );

  /** The cart's lines as the store last sent them. Null until they are read, and while they are being read again. */
  readonly getLidas = createSelector(
    this.getLinhasDaLoja,
    this.select(({ conhecidos, status }) => conhecidos && status !== RequestStatus.LOADING),
    (linhas, lidas) => (lidas ? linhas : null),
  );

  /** The cart as the screen shows it. Null until the cart's totals and lines are known. */
  readonly getMostrado = createSelector(this.getCarrinhoLido, this.getCarrinhoArray, (carrinho, itens) =>
    carrinho ? { carrinhoId: carrinho.carrinho_id, itens } : null,
  );

  readonly isPorLer = this.select(({ conhecidos, status }) => !conhecidos && status !== RequestStatus.LOADING);

  readonly isNaoLido = createSelector(
    this.select(({ conhecidos, status }) => !conhecidos && status === RequestStatus.ERROR),
    carrinhoSelectors.isConhecido,
    carrinhoSelectors.hasError,
    (semLinhas, conhecido, comErro) => semLinhas || (!conhecido && comErro),
  );
}

export const carrinhoItensSelectors = new CarrinhoItensSelectors(carrinhoItensFeatureKey);
