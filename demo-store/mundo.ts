import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Catalogo } from './catalogo/catalogo.ts';
import type { Compras } from './compras/compras.ts';
import type { Conta } from './conta/conta.ts';
import type { Conteudo } from './conteudo/conteudo.ts';

/** All data of the demo store. A reset replaces the parts: read them from here each time, and keep no reference. */
export interface Mundo {
  conta: Conta;
  catalogo: Catalogo;
  compras: Compras;
  conteudo: Conteudo;
  /** All switches: set by a test, or with their default values. */
  interruptores: Interruptores;
}

/**
 * The keys of `falhar`, `perder`, `responder` and `demorar` name calls by a part of their URL:
 * "/carrinhos/atualizar_item". With a verb in front, other verbs don't count: "GET /carrinhos".
 */
export interface Interruptores {
  /** Calls that fail with this status. A list is used up: [0, 500] fails two calls, the first without an answer. */
  falhar: Record<string, number | number[]>;
  /** Calls that are carried out, but whose answer is lost: a number of them, or all with `true`. */
  perder: Record<string, number | true>;
  /** Calls that get this reply, with status 200: {"/listas/add": {"success": false}}. */
  responder: Record<string, object>;
  /**
   * Calls that take this long, in ms: half of the time passes before the store acts, half after it. With a list, each
   * call takes the next value, so that a later call can overtake an earlier call.
   */
  demorar: Record<string, number | number[]>;
  /** Names of lists that the store sends as null: ["banners"]. `true`: all lists in `OPCIONAIS`. */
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

/** The id of the store (`cd`) in the request's URL. */
export const centroDe = (request: FastifyRequest) => Number((request.params as Record<string, string>)['centro']);

/** A part of the demo store: its routes and switches. */
export interface Parte {
  /** Adds routes of the store API. Their paths leave out the organisation: "/filial/:filial/loja/…". */
  api?: (api: FastifyInstance, mundo: Mundo) => void;
  /** Adds routes of the web services: "/loja/…". */
  ws?: (ws: FastifyInstance, mundo: Mundo) => void;
  /** Adds routes that need no headers, for the apps' records and for files. */
  aberto?: (aberto: FastifyInstance, mundo: Mundo) => void;
  /** The part's switches with their default values. */
  interruptores?: Record<string, unknown>;
}
