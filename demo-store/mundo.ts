import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Catalogo } from './catalogo/catalogo.ts';
import type { Compras } from './compras/compras.ts';
import type { Conta } from './conta/conta.ts';
import type { Conteudo } from './conteudo/conteudo.ts';

/**
 * All data of the demo store. A reset replaces the objects in these fields: read a field each time, and keep no
 * reference.
 */
export interface Mundo {
  conta: Conta;
  catalogo: Catalogo;
  compras: Compras;
  conteudo: Conteudo;
  interruptores: Interruptores;
}

/**
 * Switches with which a test changes the store's behaviour. The keys of `falhar`, `perder`, `responder` and `demorar`
 * are parts of URLs, such as "/carrinhos/atualizar_item". With a verb in front, a key matches only requests with this
 * verb: "GET /carrinhos".
 */
export interface Interruptores {
  /**
   * Requests that fail with this status. A list has the statuses of the next requests, where 0 means success: with [0,
   * 500], only the second request fails.
   */
  falhar: Record<string, number | number[]>;
  /**
   * Requests that are carried out, but whose answer is lost. {"/carrinhos": 2} loses the next two answers, `true` all.
   */
  perder: Record<string, number | true>;
  /**
   * Requests that aren't carried out, but answered with this body and status 200: {"/listas/add": {"success": false}}.
   */
  responder: Record<string, object>;
  /**
   * Requests that take this long, in ms: half of the time passes before the store acts, half after it. With a list,
   * each request takes the next value, so that a later request can overtake an earlier one.
   */
  demorar: Record<string, number | number[]>;
  /** Names of lists that the store sends as null: ["banners"]. */
  listasNulas: string[];
  /**
   * Whether the store sends the fields that the app's records (`core/models/`) call optional: all of them, none, or
   * null in their place.
   */
  opcionais: 'todos' | 'ausentes' | 'nulos';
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

export const centroDe = (request: FastifyRequest) => Number((request.params as Record<string, string>)['centro']);

export interface Parte {
  /** Adds routes of the store API. Their paths leave out the organisation: "/filial/:filial/loja/…". */
  api?: (api: FastifyInstance, mundo: Mundo) => void;
  /** Adds routes of the web services: "/loja/…". */
  ws?: (ws: FastifyInstance, mundo: Mundo) => void;
  /** Adds routes that need no headers: for the records of the apps ("/aplicativos/7"), and for files. */
  aberto?: (aberto: FastifyInstance, mundo: Mundo) => void;
  /** The switches that this part of the demo store adds to `Interruptores`, with their default values. */
  interruptores?: Record<string, unknown>;
}
