import { HttpContextToken, type HttpRequest } from '@angular/common/http';

/** No message about a failure, unless the caller shows one. */
export const SEM_AVISO = new HttpContextToken(() => false);

/** A POST that changes nothing: it is repeated and given up like a GET. */
export const SO_LEITURA = new HttpContextToken(() => false);

/** For a change that others wait behind, and that does no harm twice: given up after 20 s instead of 60. */
export const SEM_DEMORA = new HttpContextToken(() => false);

/** Set by `httpErrorInterceptor` once this request has failed: when it is sent again, it gets one try and no message. */
export const DE_NOVO = new HttpContextToken(() => false);

/** A reply to such a request may be a refusal though its status is 200: `success` false, or an `error`. */
export const MAY_REFUSE_WITH_200 = new HttpContextToken(() => false);

/** Sends the request without the customer's token, as a visitor would. */
export const COMO_VISITANTE = new HttpContextToken(() => false);

export const isLeitura = ({ method, context }: HttpRequest<unknown>): boolean =>
  method === 'GET' || context.get(SO_LEITURA);
