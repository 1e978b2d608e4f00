import { type Produto } from '@app/core/models/produto';

/**
 * Products that cost less if they are bought together. The cart holds the whole combo as one line, with the id
 * `oferta_id`.
 */
export interface Combo {
  id: number;
  oferta_id: number;
  nome: string;
  classe_oferta: string;
  preco_oferta: number;
  preco_antigo: number;
  quantidade_itens: number;
  quantidade_maxima: number;
  produtos: Produto[];
}
