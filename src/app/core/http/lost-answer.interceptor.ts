import { HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { PERGUNTA } from '@app/core/api/contexto-do-pedido';
import { catchError, defer, identity, type MonoTypeOperatorFunction, tap, throwError, timeout } from 'rxjs';

const SILENCE = 15_000;
const LONGER_SILENCE = 25_000;
/** For what may be carried out all the same, and mustn't be twice. */
export const SILENCE_OF_A_WRITE = 60_000;

/** Addresses. What was given up may only be slow: it is waited for longer, until it comes as quickly as others. */
const slow = new Set<string>();

const lost = (url: string) => throwError(() => new HttpErrorResponse({ status: 0, url }));

/** What nothing comes of any more has failed, as when a connection breaks: whoever waits for it can go on. */
export const giveUpInSilence =
  <Value>(url: string, each = slow.has(url) ? LONGER_SILENCE : SILENCE): MonoTypeOperatorFunction<Value> =>
  (answer$) =>
    defer(() => {
      const since = Date.now();
      return answer$.pipe(
        tap({
          complete: () => {
            if (Date.now() - since < SILENCE) slow.delete(url);
          },
        }),
        timeout({
          each,
          with: () => {
            slow.add(url);
            return lost(url);
          },
        }),
      );
    });

/** An answer that never comes is none, and so is one that the store hasn't written: a proxy's page, or half a record. */
export const lostAnswerInterceptor: HttpInterceptorFn = (request, next) => {
  const url = request.urlWithParams;
  const isReading = request.method === 'GET' || request.context.get(PERGUNTA);
  // Slow answers go on as long as parts of them come.
  return next(isReading ? request.clone({ reportDownloadProgress: true }) : request).pipe(
    isReading ? giveUpInSilence(url) : identity,
    catchError((error: HttpErrorResponse) =>
      error.status >= 200 && error.status < 300 ? lost(url) : throwError(() => error),
    ),
  );
};
