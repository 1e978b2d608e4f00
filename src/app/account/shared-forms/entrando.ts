import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, filter, map, startWith, switchMap, take } from 'rxjs';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { injectInFront } from '@app/core/device/in-front';
import { whileInFront } from '@app/core/device/while-in-front';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * For a page with a way in: whether a request is on its way, or a login was answered and the page has yet to leave. A
 * press in that moment would log in once more, and the app would begin anew as for another customer.
 */
export const injectEntrando = (): Signal<boolean> => {
  const { loading$, entrou$ } = inject(ClienteFacade);
  const isInFront = injectInFront();
  const fimDaNavegacao$ = injectFimDaNavegacao();
  const ficou$ = fimDaNavegacao$.pipe(filter(isInFront), take(1));
  const saindo$ = entrou$.pipe(
    switchMap(() =>
      ficou$.pipe(
        map(() => false),
        startWith(true),
      ),
    ),
    startWith(false),
    whileInFront(),
    startWith(false),
  );
  return toSignal(combineLatest([loading$, saindo$]).pipe(map(([loading, saindo]) => loading || saindo)), {
    initialValue: false,
  });
};
