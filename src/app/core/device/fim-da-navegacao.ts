import { inject } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, Router } from '@angular/router';
import { asapScheduler, filter, map, type Observable, observeOn } from 'rxjs';

const FIM_DA_NAVEGACAO = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/** Emits whenever the customer has arrived, or stays after all: a navigation has ended, and no other follows it. */
export const injectFimDaNavegacao = (): Observable<void> => {
  const router = inject(Router);
  return router.events.pipe(
    filter((event) => FIM_DA_NAVEGACAO.some((fim) => event instanceof fim)),
    observeOn(asapScheduler), // until then the router still counts it as on its way
    filter(() => !router.currentNavigation()),
    map(() => undefined),
  );
};
