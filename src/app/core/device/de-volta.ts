import { interval, merge, type Observable, share, Subject } from 'rxjs';

/** Nothing tells of a network that has only swallowed answers. */
const DE_TEMPOS_EM_TEMPOS = 20_000;

const sinais = new Subject<void>();

/** What couldn't be read may come now: the connection, the app or a page is back, the customer asks, or time has passed. */
export const deVolta$: Observable<unknown> = merge(sinais, interval(DE_TEMPOS_EM_TEMPOS)).pipe(share());

export const avisarDeVolta = (): void => sinais.next();
