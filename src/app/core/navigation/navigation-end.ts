import { inject } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, Router } from '@angular/router';
import { asapScheduler, filter, map, type Observable, observeOn } from 'rxjs';

const ENDS = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/** Emits when a navigation has ended, successfully or not. Doesn't emit if another navigation follows at once. */
export const injectNavigationEnd = (): Observable<void> => {
  const router = inject(Router);
  return router.events.pipe(
    filter((event) => ENDS.some((end) => event instanceof end)),
    observeOn(asapScheduler), // wait, because `currentNavigation()` still returns the ended navigation
    filter(() => !router.currentNavigation()),
    map(() => undefined),
  );
};
