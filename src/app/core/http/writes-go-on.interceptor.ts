import { type HttpEvent, type HttpInterceptorFn } from '@angular/common/http';
import { catchError, ReplaySubject, Subject, throwError } from 'rxjs';
import { SEM_DEMORA } from '@app/core/api/resposta-incerta';
import { giveUpInSilence, SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';

const SILENCE_IN_A_QUEUE = 20_000;

/** The addresses of writes that were answered after all, when nobody waited any more: what they have changed is news. */
export const answeredLate$ = new Subject<string>();

/** A write that was sent is carried out, though nobody waits for its answer any more. */
export const writesGoOn: HttpInterceptorFn = (request, next) => {
  if (request.method === 'GET') return next(request);
  const answer = new ReplaySubject<HttpEvent<unknown>>();
  let answered = false;
  answer.subscribe({ error: () => (answered = true), complete: () => (answered = true) });
  next(request).subscribe(answer);
  return answer.pipe(
    giveUpInSilence(request.urlWithParams, request.context.get(SEM_DEMORA) ? SILENCE_IN_A_QUEUE : SILENCE_OF_A_WRITE),
    catchError((error: unknown) => {
      const late = () => answeredLate$.next(request.url);
      if (!answered) answer.subscribe({ error: late, complete: late });
      return throwError(() => error);
    }),
  );
};
