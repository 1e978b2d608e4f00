import { type Produto } from '@app/core/models/produto';

/** A product on a shopping list, with its quantity there. */
export interface ListaItem extends Produto {
  quantidade: number;
}
