import { type Carrinho } from '@app/core/models/carrinho';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/** The store sells only above its minimum. Says how much is missing; empty if nothing is missing. */
export const avisoCompraMinima = ({ preco, valor_minimo: minimo }: Pick<Carrinho, 'preco' | 'valor_minimo'>): string =>
  preco > minimo ? '' : `Faltam ${dinheiro(minimo - preco)} para a compra mínima de ${dinheiro(minimo)}`;
