/*
 * Describes a named group of products that carries the products themselves.
 */
import { type Produto } from '@app/core/models/produto';

export interface Colecao {
  id: number;
  descricao: string;
  descricao_resumida?: string | null;
  slug: string;
  /** URL of the picture. */
  icone?: string | null;
  produtos: Produto[];
}
