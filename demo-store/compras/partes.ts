/*
 * Gathers the route groups that deal with purchases, from carts and deliveries to payments and
 * exchanges, into one list of `Parte` values, so that they can be handled together.
 */
import type { Parte } from '../mundo.ts';
import { carrinhos } from './rotas/carrinhos.ts';
import { cartoes } from './rotas/cartoes.ts';
import { compras } from './rotas/compras.ts';
import { descontos } from './rotas/descontos.ts';
import { entregas } from './rotas/entregas.ts';
import { lugares } from './rotas/lugares.ts';
import { pagamentos } from './rotas/pagamentos.ts';
import { perguntasDaCompra } from './rotas/perguntas.ts';
import { trocas } from './rotas/trocas.ts';

export const partesDeCompras: Parte[] = [
  carrinhos,
  lugares,
  entregas,
  compras,
  perguntasDaCompra,
  pagamentos,
  descontos,
  cartoes,
  trocas,
];
