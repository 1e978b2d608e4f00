import { inject, Injector, type Type } from '@angular/core';
import { type CanActivate, type CanActivateFn, type GuardResult, type MaybeAsync, Router } from '@angular/router';
import {
  asapScheduler,
  concatMap,
  defer,
  first,
  from,
  isObservable,
  last,
  map,
  type Observable,
  observeOn,
  of,
  takeWhile,
} from 'rxjs';

/**
 * Runs the guards one after another, up to the first refusal. The router itself would run them side by side.
 *
 * A step back to a page that is refused (the payment of a purchase that is over) puts the present page in its place in the
 * history: otherwise no further step back would get past it.
 */
export const emOrdem = (...guards: Type<CanActivate>[]): CanActivateFn => {
  return (route, state) => {
    const injector = inject(Injector);
    const router = inject(Router);
    const isPassoAtras = router.currentNavigation()?.trigger === 'popstate' && router.navigated;
    return from(guards).pipe(
      concatMap((guard) => defer(() => asStream(injector.get(guard).canActivate(route, state))).pipe(first())),
      takeWhile((answer) => answer === true, true),
      last(),
      map((answer) => (answer === false && isPassoAtras ? router.parseUrl(router.url) : answer)),
      // A guard may answer while an action is being dispatched: a page built within that lacks its own store features.
      observeOn(asapScheduler),
    );
  };
};

const asStream = (answer: MaybeAsync<GuardResult>): Observable<GuardResult> =>
  isObservable(answer) ? answer : answer instanceof Promise ? from(answer) : of(answer);
