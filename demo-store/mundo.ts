import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Catalogo } from './catalogo/catalogo.ts';
import type { Compras } from './compras/compras.ts';
import type { Conta } from './conta/conta.ts';
import type { Conteudo } from './conteudo/conteudo.ts';

/** All data of the store. A reset replaces the parts: read them from here each time, and don't keep one. */
export interface Mundo {
  conta: Conta;
  catalogo: Catalogo;
  compras: Compras;
  conteudo: Conteudo;
  /** The switches that a test has set, and the defaults of the others. */
  interruptores: Interruptores;
}

/**
 * The keys of the first four are parts of an address, with a verb if only its calls are meant: "/carrinhos/atualizar_item",
 * "GET /carrinhos".
 */
export interface Interruptores {
  /** Calls that fail with this status. A list is used up: [0, 500] fails two calls, the first without an answer. */
  falhar: Record<string, number | number[]>;
  /** Calls that are carried out, but whose answer is lost: a number of them, or all with `true`. */
  perder: Record<string, number | true>;
  /** Calls that get this reply, with status 200: {"/listas/add": {"success": false}}. */
  responder: Record<string, object>;
  /**
   * Slow calls, in ms: half before the store acts, half after. A list is used in turn, so that later calls can overtake
   * earlier ones.
   */
  demorar: Record<string, number | number[]>;
  /** Lists that the store sends as null, by name: ["banners"]. `true`: all that a record can do without. */
  listasNulas: string[] | true;
  [nome: string]: unknown;
}

/** The sender of a request: a logged-in customer, or else an anonymous session. */
export interface Dono {
  clienteId: number | null;
  sessaoId: string;
}

declare module 'fastify' {
  interface FastifyRequest {
    dono: Dono;
  }
}

/** The id of the centre in the request's address. */
export const centroDe = (request: FastifyRequest) => Number((request.params as Record<string, string>)['centro']);

/** A part of the store: its routes and switches. */
export interface Parte {
  /** Store API, below the organisation: "/filial/:filial/loja/…". */
  api?: (api: FastifyInstance, mundo: Mundo) => void;
  /** Web services: "/loja/…". */
  ws?: (ws: FastifyInstance, mundo: Mundo) => void;
  /** What needs no headers: the apps' records, files. */
  aberto?: (aberto: FastifyInstance, mundo: Mundo) => void;
  /** The part's switches with their usual values. */
  interruptores?: Record<string, unknown>;
}
