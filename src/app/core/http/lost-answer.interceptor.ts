import { HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { DE_NOVO, isLeitura } from '@app/core/api/contexto-do-pedido';
import { catchError, identity, type MonoTypeOperatorFunction, throwError, timeout } from 'rxjs';

/** In ms: how long a request that only reads data may go on without receiving anything. */
const SILENCE = 15_000;
/** In ms: replaces `SILENCE` when the caller sends a failed request again, because the store may just be slow. */
const LONGER_SILENCE = 25_000;
/**
 * In ms: how long to wait for the answer to a request that changes data. With a shorter limit, the customer might try
 * again while the store is still at work, and the change would be made twice.
 */
export const SILENCE_OF_A_WRITE = 60_000;
/** In ms: a status above 500 that arrives later than this comes from a gateway which has given up waiting. */
const PATIENCE_OF_GATEWAYS = 5000;
/** The HTTP status "Gateway Timeout": the store may still be carrying out the request. */
export const GATEWAY_TIMEOUT = 504;

const lost = (url: string) => throwError(() => new HttpErrorResponse({ status: 0, url }));

/** Fails with status 0, like a broken connection, when nothing arrives for `each` ms. */
export const giveUpAfterSilence = <Value>(url: string, each: number): MonoTypeOperatorFunction<Value> =>
  timeout({ each, with: () => lost(url) });

/**
 * Fails with status 0 if an answer can't be parsed, or if a request that only reads data gets no answer in time. Fails
 * with status 504 if a gateway has given up waiting for the store: many gateways then answer with 502 or 503.
 */
export const lostAnswerInterceptor: HttpInterceptorFn = (request, next) => {
  const url = request.urlWithParams;
  const isReading = isLeitura(request);
  const silence = request.context.get(DE_NOVO) ? LONGER_SILENCE : SILENCE;
  const sentAt = Date.now();
  // Each progress event restarts the time limit, so the request goes on as long as parts of the answer arrive.
  return next(isReading ? request.clone({ reportDownloadProgress: true }) : request).pipe(
    isReading ? giveUpAfterSilence(url, silence) : identity,
    // An error with a status from 200 to 299 means that the answer can't be parsed. It may be incomplete, or come from
    // a proxy instead of the store.
    catchError((error: HttpErrorResponse) => {
      if (error.status >= 200 && error.status < 300) return lost(url);
      const isGatewayTimeout = error.status > 500 && Date.now() - sentAt > PATIENCE_OF_GATEWAYS;
      return throwError(() => (isGatewayTimeout ? Object.assign(error, { status: GATEWAY_TIMEOUT }) : error));
    }),
  );
};
