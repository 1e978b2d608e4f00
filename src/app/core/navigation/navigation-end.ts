import { inject } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, Router } from '@angular/router';
import { asapScheduler, filter, map, type Observable, observeOn } from 'rxjs';

const ENDS = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/** Emits whenever a navigation has ended, in whatever way, and no other follows it at once. */
export const injectNavigationEnd = (): Observable<void> => {
  const router = inject(Router);
  return router.events.pipe(
    filter((event) => ENDS.some((end) => event instanceof end)),
    observeOn(asapScheduler), // until then `currentNavigation()` is still the ended one
    filter(() => !router.currentNavigation()),
    map(() => undefined),
  );
};
