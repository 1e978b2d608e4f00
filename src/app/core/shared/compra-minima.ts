import { type Carrinho } from '@app/core/models/carrinho';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/**
 * Returns a text that says how much the cart lacks for the store's minimum purchase. The text is empty if the cart
 * costs more than the minimum.
 */
export const avisoCompraMinima = ({ preco, valor_minimo: minimo }: Pick<Carrinho, 'preco' | 'valor_minimo'>): string =>
  preco > minimo ? '' : `Faltam ${dinheiro(minimo - preco)} para a compra mínima de ${dinheiro(minimo)}`;
