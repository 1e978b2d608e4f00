import { createSelector } from '@ngrx/store';
import { type ItemCarrinho, type MercadoriaCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { agruparItens } from '@app/state/cart-checkout/carrinho-itens/agrupar-itens';
import {
  carrinhoItensAdapter,
  carrinhoItensFeatureKey,
  type CarrinhoItensState,
  isIncluindo,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.reducer';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';

type Mercadorias = Record<number, MercadoriaCarrinho>;

export interface LinhaPedida {
  itemId: number;
  mercadoriaId: number | undefined;
  /** A change of the product is on its way. */
  muda: boolean;
}

const { selectAll, selectEntities } = carrinhoItensAdapter.getSelectors();

const observacaoDe = (item: ItemCarrinho): string => {
  const nota = notaDe(item);
  return typeof nota === 'string' ? nota : JSON.stringify(nota);
};

const porMercadoria = (itens: ItemCarrinho[]): Mercadorias =>
  Object.fromEntries(
    itens.map((item) => [
      item.mercadoria_id,
      { item_id: item.item_id, quantidade: item.quantidade, observacao: observacaoDe(item) },
    ]),
  );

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
  /** By `item_id`. */
  getAllItensCarrinho() {
    return this.select((state) => selectEntities(state) as Record<number, ItemCarrinho>);
  }

  getCarrinhoArray() {
    return this.select(selectAll);
  }

  /** By `mercadoria_id`, as cards look for their product. A gift has a line of its own, which no card changes. */
  getProdutosNoCarrinho() {
    return createSelector(this.getCarrinhoArray(), (itens) =>
      porMercadoria(itens.filter(({ brinde, combo }) => !brinde && !combo)),
    );
  }

  getCombosNoCarrinho() {
    return createSelector(this.getCarrinhoArray(), (itens) => porMercadoria(itens.filter(({ combo }) => combo)));
  }

  getItensCarrinhoAgrupadosPorDepartamento() {
    return createSelector(this.getCarrinhoArray(), agruparItens);
  }

  getItensAsProdutoCompra() {
    return createSelector(this.getCarrinhoArray(), (itens) => itens.map(comoProdutoCompra));
  }

  isTudoRespondido() {
    return this.select(({ somas, mudancas, outrasEscritas }) => ![...somas, ...mudancas, ...outrasEscritas].length);
  }

  /** The same for one product, and for its line on the way out. */
  isRespondido(mercadoriaId: number, itemId?: number) {
    return this.select(
      ({ somas, mudancas, itemPendenteCarrinho, outrasEscritas }) =>
        ![...mudancas, ...itemPendenteCarrinho, ...somas.map(({ payload }) => payload)].some(
          (um) => um.mercadoria_id === mercadoriaId,
        ) && !outrasEscritas.some((escrita) => escrita === itemId),
    );
  }

  /** What its removal has to know, as it is at the press. */
  getLinhaPedida(itemId: number) {
    return this.select(({ entities, mudancas }): LinhaPedida => {
      const mercadoriaId = entities[itemId]?.mercadoria_id;
      return { itemId, mercadoriaId, muda: mudancas.some(({ mercadoria_id }) => mercadoria_id === mercadoriaId) };
    });
  }

  /** The id of that line now, when its turn comes. One that was removed before comes back only by a change. */
  getLinhaAtual({ itemId, mercadoriaId, muda }: LinhaPedida) {
    return createSelector(this.getCarrinhoArray(), (itens) => {
      if (mercadoriaId === undefined || itens.some(({ item_id }) => item_id === itemId)) return itemId;
      return muda
        ? itens.findLast(({ brinde, mercadoria_id }) => !brinde && mercadoria_id === mercadoriaId)?.item_id
        : undefined;
    });
  }

  /** Whether this request that puts many products in, or any, is still waiting for its turn, or has it. */
  isIncluindo(inclusao?: string) {
    return this.select((state) => (inclusao ? state.outrasEscritas.includes(inclusao) : isIncluindo(state)));
  }

  /** The customer has emptied the cart, and the store hasn't answered that yet. */
  isEsvaziando() {
    return this.select(({ itensRemovidos }) => itensRemovidos.length > 0);
  }

  getEmDuvida() {
    return this.select(({ emDuvida }) => emDuvida);
  }

  isConhecido() {
    return this.select(({ conhecidos }) => conhecidos);
  }

  /** Whether what the customer sees tells the quantity that the store will have at a change's turn. */
  isSeguro() {
    return this.select((state) => state.conhecidos && !isIncluindo(state));
  }

  /** Lines and sum are those of the customer's cart. */
  isCarrinhoLido() {
    return createSelector(this.isConhecido(), carrinhoSelectors.isConhecido(), (linhas, soma) => linhas && soma);
  }

  /** They are, and nothing has failed since. */
  isAtual() {
    return createSelector(
      this.isCarrinhoLido(),
      this.select(({ status }) => status === RequestStatus.SUCCESS),
      (lido, comSucesso) => lido && comSucesso,
    );
  }

  getCarrinhoLido() {
    return createSelector(this.isCarrinhoLido(), carrinhoSelectors.getData(), (lido, carrinho) =>
      lido ? carrinho : null,
    );
  }

  /** The lines; null until they are known, and while they are read again. */
  getLidas() {
    return this.select((state) =>
      state.conhecidos && state.status !== RequestStatus.LOADING ? selectAll(state) : null,
    );
  }

  /** What the customer sees and could buy; null until cart and lines are known. */
  getMostrado() {
    return createSelector(this.getCarrinhoLido(), this.getCarrinhoArray(), (carrinho, itens) =>
      carrinho ? { carrinhoId: carrinho.carrinho_id, itens } : null,
    );
  }

  /** The lines aren't known, and nobody is asking for them. */
  isPorLer() {
    return this.select(({ conhecidos, status }) => !conhecidos && status !== RequestStatus.LOADING);
  }

  /** Either couldn't be read, and isn't known from before. */
  isSemLeitura() {
    return createSelector(
      this.select(({ conhecidos, status }) => !conhecidos && status === RequestStatus.ERROR),
      carrinhoSelectors.isConhecido(),
      carrinhoSelectors.hasError(),
      (semLinhas, conhecido, comErro) => semLinhas || (!conhecido && comErro),
    );
  }

  getSomas() {
    return this.select(({ somas }) => somas);
  }

  /** Another cart than the one that the pending changes were made on. */
  isOutroNoCaminho() {
    return this.select(({ carrinhoNoCaminho }) => carrinhoNoCaminho !== null);
  }

  getItemPendenteCarrinho() {
    return this.select(({ itemPendenteCarrinho }) => itemPendenteCarrinho);
  }
}

export const carrinhoItensSelectors = new CarrinhoItensSelectors(carrinhoItensFeatureKey);
