import { interval, merge, type Observable, share, Subject } from 'rxjs';

/**
 * In ms: how often failed requests are retried in any case. Needed if the store couldn't be reached although the device
 * was connected: no event then tells the app when to retry.
 */
const DE_TEMPOS_EM_TEMPOS = 20_000;

const sinais = new Subject<void>();

/**
 * Emits when failed requests should be retried. That is when the connection is back, when the customer returns to the
 * app, opens a page or presses "Tentar novamente", and every 20 s.
 */
export const deVolta$: Observable<unknown> = merge(sinais, interval(DE_TEMPOS_EM_TEMPOS)).pipe(share());

export const avisarDeVolta = (): void => sinais.next();
