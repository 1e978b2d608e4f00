import { type Produto } from '@app/core/models/produto';

/** `quantidade` is the number of units on the list. */
export interface ListaItem extends Produto {
  quantidade: number;
}
