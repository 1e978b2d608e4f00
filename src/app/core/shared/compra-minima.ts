/*
 * Builds a notice of what a cart lacks: a `preco` of 30 against 50 lacks 20.
 */
import { type Carrinho } from '@app/core/models/carrinho';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

export const avisoCompraMinima = ({ preco, valor_minimo: minimo }: Pick<Carrinho, 'preco' | 'valor_minimo'>): string =>
  preco > minimo ? '' : `Faltam ${dinheiro(minimo - preco)} para a compra mínima de ${dinheiro(minimo)}`;
