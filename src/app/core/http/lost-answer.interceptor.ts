import { HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { DE_NOVO, isLeitura } from '@app/core/api/contexto-do-pedido';
import { catchError, identity, type MonoTypeOperatorFunction, throwError, timeout } from 'rxjs';

/** In ms: how long a reading may take without receiving anything. */
const SILENCE = 15_000;
/** In ms, for a reading that is repeated after a failure: perhaps the store is only slow. */
const LONGER_SILENCE = 25_000;
/**
 * In ms, for a change. The app waits longer than for a reading: if it gave up early and the customer tried again, a
 * slow change might be made twice.
 */
export const SILENCE_OF_A_WRITE = 60_000;

const lost = (url: string) => throwError(() => new HttpErrorResponse({ status: 0, url }));

/** Fails with status 0, like a broken connection, when nothing arrives for `each` ms. */
export const giveUpAfterSilence = <Value>(url: string, each: number): MonoTypeOperatorFunction<Value> =>
  timeout({ each, with: () => lost(url) });

/** Fails with status 0 in two cases: a reading gets no answer in time, or an answer can't be parsed. */
export const lostAnswerInterceptor: HttpInterceptorFn = (request, next) => {
  const url = request.urlWithParams;
  const isReading = isLeitura(request);
  const silence = request.context.get(DE_NOVO) ? LONGER_SILENCE : SILENCE;
  // Each progress event restarts the time limit, so a slow answer isn't given up while parts of it arrive.
  return next(isReading ? request.clone({ reportDownloadProgress: true }) : request).pipe(
    isReading ? giveUpAfterSilence(url, silence) : identity,
    // An error with a status of success means that the answer can't be parsed: half a record, or the page of a proxy.
    catchError((error: HttpErrorResponse) =>
      error.status >= 200 && error.status < 300 ? lost(url) : throwError(() => error),
    ),
  );
};
