import { inject, Injector, type Type } from '@angular/core';
import { type CanActivate, type CanActivateFn, type GuardResult, type MaybeAsync } from '@angular/router';
import {
  asapScheduler,
  concatMap,
  defer,
  first,
  from,
  isObservable,
  last,
  type Observable,
  observeOn,
  of,
  takeWhile,
} from 'rxjs';

/** Asks one guard after another; the first refusal ends it. The router itself would start them side by side. */
export const emOrdem = (...guards: Type<CanActivate>[]): CanActivateFn => {
  return (route, state) => {
    const injector = inject(Injector);
    return from(guards).pipe(
      concatMap((guard) => defer(() => asStream(injector.get(guard).canActivate(route, state))).pipe(first())),
      takeWhile((answer) => answer === true, true),
      last(),
      // A guard may answer while an action is being dispatched: a page built within that lacks its own store features.
      observeOn(asapScheduler),
    );
  };
};

const asStream = (answer: MaybeAsync<GuardResult>): Observable<GuardResult> =>
  isObservable(answer) ? answer : answer instanceof Promise ? from(answer) : of(answer);
