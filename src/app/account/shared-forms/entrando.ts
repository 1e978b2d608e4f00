import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, merge, startWith } from 'rxjs';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** True while a request is on its way, and after a login until the next page has come: the button stays disabled. */
export const injectEntrando = (): Signal<boolean> => {
  const { loading$, entrou$ } = inject(ClienteFacade);
  const saindo$ = merge(entrou$.pipe(map(() => true)), injectNavigationEnd().pipe(map(() => false)));
  return toSignal(
    combineLatest([loading$, saindo$.pipe(startWith(false))]).pipe(map(([loading, saindo]) => loading || saindo)),
    { initialValue: false },
  );
};
