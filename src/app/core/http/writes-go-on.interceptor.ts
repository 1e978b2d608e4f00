import { type HttpErrorResponse, type HttpEvent, type HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { catchError, ReplaySubject, Subject, throwError } from 'rxjs';
import { opcoesDe } from '@app/core/api/contexto-do-pedido';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { giveUpAfterSilence, SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { avisarOutrasAbas, mudaCompra } from '@app/core/http/outras-abas';

/** In ms: how long to wait for an answer that the customer or other requests are waiting for (`semDemora`). */
const SILENCE_IN_A_QUEUE = 20_000;

/**
 * Emits when the answer to a change arrives too late: the caller has stopped waiting for it. The app must then read the
 * changed data again. The emitted value is the URL of the request.
 */
export const answeredLate$ = new Subject<string>();

/**
 * Lets a request that changes data go on when the caller unsubscribes. If the request were aborted, the app wouldn't
 * know whether the store has carried out the change.
 */
export const writesGoOn: HttpInterceptorFn = (request, next) => {
  if (request.method === 'GET') return next(request);
  const answer = new ReplaySubject<HttpEvent<unknown>>();
  let answered = false;
  const storage = inject(Storage);
  const fechar = (error?: HttpErrorResponse) => {
    answered = true;
    if (mudaCompra(request.url) && (!error || isIncerta(error))) avisarOutrasAbas(storage);
  };
  answer.subscribe({ error: fechar, complete: fechar });
  next(request).subscribe(answer);
  const silence = opcoesDe(request).semDemora ? SILENCE_IN_A_QUEUE : SILENCE_OF_A_WRITE;
  return answer.pipe(
    giveUpAfterSilence(request.urlWithParams, silence),
    catchError((error: unknown) => {
      const late = () => answeredLate$.next(request.url);
      if (!answered) answer.subscribe({ error: late, complete: late });
      return throwError(() => error);
    }),
  );
};
