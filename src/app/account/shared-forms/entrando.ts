import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, merge, startWith } from 'rxjs';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * Returns a signal that disables a page's button. The signal is true while a request is running, and after a login
 * until the next page has opened.
 */
export const injectEntrando = (): Signal<boolean> => {
  const { loading$, entrou$ } = inject(ClienteFacade);
  const saindo$ = merge(entrou$.pipe(map(() => true)), injectNavigationEnd().pipe(map(() => false)));
  return toSignal(
    combineLatest([loading$, saindo$.pipe(startWith(false))]).pipe(map(([loading, saindo]) => loading || saindo)),
    { initialValue: false },
  );
};
