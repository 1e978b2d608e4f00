import { type Produto } from '@app/core/models/produto';

/** A product of a shopping list. The server sends product and quantity side by side. */
export interface ListaItem extends Produto {
  quantidade: number;
}
