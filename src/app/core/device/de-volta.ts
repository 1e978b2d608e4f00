import { interval, merge, type Observable, share, Subject } from 'rxjs';

/**
 * In ms: failed readings are retried this often in any case. If the network only loses answers, no event tells that it
 * works again.
 */
const DE_TEMPOS_EM_TEMPOS = 20_000;

const sinais = new Subject<void>();

/**
 * Emits when a failed reading should be retried: the connection is back, the customer has returned to the app, opened a
 * page or pressed "Tentar novamente", or some time has passed.
 */
export const deVolta$: Observable<unknown> = merge(sinais, interval(DE_TEMPOS_EM_TEMPOS)).pipe(share());

export const avisarDeVolta = (): void => sinais.next();
