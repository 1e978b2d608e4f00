import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Catalogo } from './catalogo/catalogo.ts';
import type { Compras } from './compras/compras.ts';
import type { Conta } from './conta/conta.ts';
import type { Conteudo } from './conteudo/conteudo.ts';

/** All that the store knows. A reset builds its parts anew, so nobody keeps one of them. */
export interface Mundo {
  conta: Conta;
  catalogo: Catalogo;
  compras: Compras;
  conteudo: Conteudo;
  /** What a test has set, over each part's own defaults. */
  interruptores: Interruptores;
}

/**
 * The first four go by a part of the address, all its calls or those of one verb: "/carrinhos/atualizar_item",
 * "GET /carrinhos".
 */
export interface Interruptores {
  /** Calls that fail: {"/carrinhos/atualizar_item": 500}. With a list only the next ones: [500, 500], [0, 500]. */
  falhar: Record<string, number | number[]>;
  /** Calls that are carried out, but whose answer never arrives: the next so many, or all with `true`. */
  perder: Record<string, number | true>;
  /** Calls that get this reply, with status 200: {"/listas/add": {"success": false}}. */
  responder: Record<string, object>;
  /**
   * Calls that take their time, in milliseconds: half on the way there, half on the way back. With a list they overtake
   * each other: its times are given out in turn.
   */
  demorar: Record<string, number | number[]>;
  /** Lists that come as null, by their names in the records: ["banners"]; all that a record can do without with `true`. */
  listasNulas: string[] | true;
  [nome: string]: unknown;
}

/** Who a request comes from: the logged-in customer, else the anonymous session. */
export interface Dono {
  clienteId: number | null;
  sessaoId: string;
}

declare module 'fastify' {
  interface FastifyRequest {
    dono: Dono;
  }
}

/** The id that stands in most addresses. */
export const centroDe = (request: FastifyRequest) => Number((request.params as Record<string, string>)['centro']);

/** The ways into the store that a part serves. */
export interface Parte {
  /** Store API, below the organisation: "/filial/:filial/loja/…". */
  api?: (api: FastifyInstance, mundo: Mundo) => void;
  /** Web services: "/loja/…". */
  ws?: (ws: FastifyInstance, mundo: Mundo) => void;
  /** Everything without the store's headers: the app records, the files. */
  aberto?: (aberto: FastifyInstance, mundo: Mundo) => void;
  /** The part's switches with their usual values. */
  interruptores?: Record<string, unknown>;
}
