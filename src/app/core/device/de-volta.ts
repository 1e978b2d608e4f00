import {
  defer,
  exhaustMap,
  filter,
  fromEvent,
  interval,
  merge,
  type Observable,
  repeat,
  share,
  Subject,
  take,
  timer,
} from 'rxjs';

/** In ms: the shortest and the longest pause before failed requests are retried in any case. */
const PAUSA = 20_000;
const PAUSA_MAXIMA = 120_000;

const sinais = new Subject<void>();

/** Emits whenever the customer does something: the requests that follow may fail, and should be retried soon. */
const gestos$ = merge(sinais, fromEvent(document, 'pointerdown'), fromEvent(document, 'keydown'));

const enquantoVisivel = filter(() => !document.hidden);

/**
 * Pauses for 20 s, 40 s, 80 s, then 2 min, but always for 20 s while the customer is paying. Each pause is up to a
 * quarter shorter or longer: not all apps should ask at once.
 */
const pausa = (vez: number) => {
  // `endereco`: the requested address, if another page is shown instead, such as "/sem-conexao".
  const { endereco = location.pathname } = (history.state ?? {}) as { endereco?: string };
  const dobras = endereco.startsWith('/pagamento') ? 0 : vez;
  return timer(Math.min(PAUSA * 2 ** dobras, PAUSA_MAXIMA) * (0.75 + Math.random() / 2));
};

/**
 * Emits again and again, because no event tells when a store that was down can be reached again. The pauses grow while
 * the customer does nothing: otherwise all open apps together would bring the store down again.
 */
const deTemposEmTempos$ = defer(() => {
  let vez = 0;
  // The first gesture shortens the running pause. `exhaustMap` ignores later gestures: they would prolong it again.
  return defer(() => merge(pausa(vez++), gestos$.pipe(exhaustMap(() => pausa((vez = 0)))))).pipe(take(1), repeat());
});

/**
 * Emits when failed requests should be retried. That is when the connection is back, when the customer returns to the
 * app, opens a page or presses "Tentar novamente", and every 20 s to 2 min while the app is visible.
 */
export const deVolta$: Observable<unknown> = merge(sinais, deTemposEmTempos$.pipe(enquantoVisivel)).pipe(share());

/** Like `deVolta$`, but with pauses of 20 s only. Use this only for what can't wait longer, such as a payment. */
export const deVoltaSemDemora$: Observable<unknown> = merge(sinais, interval(PAUSA).pipe(enquantoVisivel)).pipe(
  share(),
);

export const avisarDeVolta = (): void => sinais.next();
