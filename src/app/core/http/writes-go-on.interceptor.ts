import { type HttpErrorResponse, type HttpEvent, type HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { catchError, defer, finalize, interval, map, type Observable, ReplaySubject, Subject, throwError } from 'rxjs';
import { SEM_DEMORA } from '@app/core/api/contexto-do-pedido';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { giveUpInSilence, SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { avisarOutrasAbas, mudaCompra } from '@app/core/http/outras-abas';

const SILENCE_IN_A_QUEUE = 20_000;

/** The addresses of writes that were answered after all, when nobody waited any more: what they have changed is news. */
export const answeredLate$ = new Subject<string>();

let semResposta = 0;

/** Whether the store has answered every change, told again and again. */
export const escritasRespondidas$ = interval(50).pipe(map(() => !semResposta));

/** What was sent so long ago has reached the store, or never will. */
const POR_RESPONDER = 15_000;

/** Until it ends the change isn't answered: with what is read before it is sent, or to learn what has become of it. */
export const contarMudanca = <Value>(mudanca$: Observable<Value>): Observable<Value> =>
  defer(() => {
    semResposta += 1;
    let aberta = true;
    const fechar = () => {
      if (aberta) semResposta -= 1;
      aberta = false;
    };
    const prazo = setTimeout(fechar, POR_RESPONDER);
    return mudanca$.pipe(
      finalize(() => {
        clearTimeout(prazo);
        fechar();
      }),
    );
  });

/** A write that was sent is carried out, though nobody waits for its answer any more. */
export const writesGoOn: HttpInterceptorFn = (request, next) => {
  if (request.method === 'GET') return next(request);
  const answer = new ReplaySubject<HttpEvent<unknown>>();
  let answered = false;
  answer.subscribe({ error: () => (answered = true), complete: () => (answered = true) });
  const silence = request.context.get(SEM_DEMORA) ? SILENCE_IN_A_QUEUE : SILENCE_OF_A_WRITE;
  const storage = inject(Storage);
  const avisar = () => {
    if (mudaCompra(request.url)) avisarOutrasAbas(storage);
  };
  contarMudanca(answer).subscribe({
    complete: avisar,
    error: (error: HttpErrorResponse) => isIncerta(error) && avisar(),
  });
  next(request).subscribe(answer);
  return answer.pipe(
    giveUpInSilence(request.urlWithParams, silence),
    catchError((error: unknown) => {
      const late = () => answeredLate$.next(request.url);
      if (!answered) answer.subscribe({ error: late, complete: late });
      return throwError(() => error);
    }),
  );
};
