import { type Produto } from '@app/core/models/produto';

/** A product on a shopping list. `quantidade` is the number of units on the list. */
export interface ListaItem extends Produto {
  quantidade: number;
}
