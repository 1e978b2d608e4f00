import { HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { DE_NOVO, isLeitura } from '@app/core/api/contexto-do-pedido';
import { catchError, identity, type MonoTypeOperatorFunction, throwError, timeout } from 'rxjs';

const SILENCE = 15_000;
/** In ms, for a reading that is sent again: the store may only be slow. */
const LONGER_SILENCE = 25_000;
/** In ms. Longer, because a change may be carried out although its answer is late, and must not be made twice. */
export const SILENCE_OF_A_WRITE = 60_000;

const lost = (url: string) => throwError(() => new HttpErrorResponse({ status: 0, url }));

/** Fails as a broken connection does when nothing arrives for `each` ms: then the caller can go on. */
export const giveUpAfterSilence = <Value>(url: string, each: number): MonoTypeOperatorFunction<Value> =>
  timeout({ each, with: () => lost(url) });

/** Turns two cases into a failure without status: a reading that isn't answered, and an answer that can't be parsed. */
export const lostAnswerInterceptor: HttpInterceptorFn = (request, next) => {
  const url = request.urlWithParams;
  const isReading = isLeitura(request);
  const silence = request.context.get(DE_NOVO) ? LONGER_SILENCE : SILENCE;
  // With progress events a slow answer goes on as long as parts of it arrive.
  return next(isReading ? request.clone({ reportDownloadProgress: true }) : request).pipe(
    isReading ? giveUpAfterSilence(url, silence) : identity,
    // An error with a status of success: the answer can't be parsed, as a proxy's page or half a record.
    catchError((error: HttpErrorResponse) =>
      error.status >= 200 && error.status < 300 ? lost(url) : throwError(() => error),
    ),
  );
};
