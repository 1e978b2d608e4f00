import { interval, merge, type Observable, share, Subject } from 'rxjs';

/** In ms. No event tells that a network which swallowed answers works again. */
const DE_TEMPOS_EM_TEMPOS = 20_000;

const sinais = new Subject<void>();

/**
 * Emits when a failed reading is worth another try: the connection is back, the customer has returned to the app or opened
 * a page, presses "Tentar novamente", or some time has passed.
 */
export const deVolta$: Observable<unknown> = merge(sinais, interval(DE_TEMPOS_EM_TEMPOS)).pipe(share());

export const avisarDeVolta = (): void => sinais.next();
