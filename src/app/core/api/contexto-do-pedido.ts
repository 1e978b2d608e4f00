import { HttpContextToken, type HttpRequest } from '@angular/common/http';

/** If true, `httpErrorInterceptor` shows no message when the request fails. */
export const SEM_AVISO = new HttpContextToken(() => false);

/** Set this for a POST that changes no data: after a failure, the app then retries the request like a GET. */
export const SO_LEITURA = new HttpContextToken(() => false);

/**
 * If true, the app waits only 20 s for the answer instead of 60 s, because the customer or other requests wait for it.
 * Set this only for requests that do no harm if they are sent twice.
 */
export const SEM_DEMORA = new HttpContextToken(() => false);

/**
 * True if the request has failed before, and the caller sends it again. `httpErrorInterceptor` then doesn't retry it,
 * and shows no message.
 */
export const DE_NOVO = new HttpContextToken(() => false);

/** True if the server may refuse the request with status 200. The reply then has `success: false`, or an `error`. */
export const MAY_REFUSE_WITH_200 = new HttpContextToken(() => false);

export const COMO_VISITANTE = new HttpContextToken(() => false);

export const isLeitura = ({ method, context }: HttpRequest<unknown>): boolean =>
  method === 'GET' || context.get(SO_LEITURA);
