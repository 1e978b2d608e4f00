import { type ItemCarrinho } from '@app/core/models/item-carrinho';

const oQueSeCompra = (itens: readonly ItemCarrinho[]): string =>
  itens
    .map(
      ({ mercadoria_id, brinde, quantidade, preco }) =>
        `${mercadoria_id}${brinde ? ' de brinde' : ''}: ${quantidade} x ${preco}`,
    )
    .sort()
    .join();

/** Whether both lists have the same products, quantities and prices, in any order. */
export const mesmasLinhas = (umas: readonly ItemCarrinho[], outras: readonly ItemCarrinho[]): boolean =>
  oQueSeCompra(umas) === oQueSeCompra(outras);
