import { HttpContext, HttpContextToken, type HttpRequest } from '@angular/common/http';

/** What a client can ask of the interceptors for one request. */
export interface OpcoesDoPedido {
  /** If true, `httpErrorInterceptor` shows no message when the request fails. */
  calada?: boolean;
  /**
   * If true, the app waits only 20 s for the answer instead of 60 s, because the customer or other requests wait for
   * it. Set this only for requests that do no harm if they are sent twice.
   */
  semDemora?: boolean;
  /**
   * Set this for a POST that changes no data. The request is then treated like a GET: the app waits only 15 s for the
   * answer, and retries the request after a failure.
   */
  soLeitura?: boolean;
  /**
   * If true, sends the request without the customer's token, even after a login. The store then answers for the
   * visitor's anonymous session.
   */
  comoVisitante?: boolean;
}

const OPCOES = new HttpContextToken<OpcoesDoPedido>(() => ({}));

export const comOpcoes = (opcoes: OpcoesDoPedido): HttpContext => new HttpContext().set(OPCOES, opcoes);

export const opcoesDe = ({ context }: HttpRequest<unknown>): OpcoesDoPedido => context.get(OPCOES);

/**
 * True if the request has failed before, and the caller sends it again. `httpErrorInterceptor` then doesn't retry it,
 * and shows no message.
 */
export const DE_NOVO = new HttpContextToken(() => false);

/** True if the server may refuse the request with status 200. The reply then has `success: false`, or an `error`. */
export const MAY_REFUSE_WITH_200 = new HttpContextToken(() => false);

export const isLeitura = (request: HttpRequest<unknown>): boolean =>
  request.method === 'GET' || Boolean(opcoesDe(request).soLeitura);
