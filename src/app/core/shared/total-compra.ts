import { sumBy } from 'es-toolkit';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';

/** Returns the price of all products. Gifts from the store (`brinde`) are free. */
export const totalCompra = (produtos: readonly ProdutoCompra[]): number =>
  sumBy(produtos, ({ brinde, preco, quantidade }) => (brinde ? 0 : (preco ?? 0) * quantidade));
