import { HttpContextToken, type HttpRequest } from '@angular/common/http';

/** `httpErrorInterceptor` shows no message about a failure. The caller may show one. */
export const SEM_AVISO = new HttpContextToken(() => false);

/**
 * Treats a POST that changes nothing like a GET: retries it after a failure, and gives up after 15 s without an answer.
 */
export const SO_LEITURA = new HttpContextToken(() => false);

/**
 * Gives up after 20 s instead of 60, because later changes wait for this one. Only for a change that does no harm if it
 * is made twice.
 */
export const SEM_DEMORA = new HttpContextToken(() => false);

/**
 * Set by `httpErrorInterceptor` when this request has failed. If the caller sends the request again, it gets one try
 * and no message.
 */
export const DE_NOVO = new HttpContextToken(() => false);

/** The server may refuse this request with status 200. The reply then has `success: false`, or an `error`. */
export const MAY_REFUSE_WITH_200 = new HttpContextToken(() => false);

/** Sends the request without the customer's token, as for a visitor. */
export const COMO_VISITANTE = new HttpContextToken(() => false);

export const isLeitura = ({ method, context }: HttpRequest<unknown>): boolean =>
  method === 'GET' || context.get(SO_LEITURA);
