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
import { GoBackService } from '@app/core/navigation/go-back.service';

/** Runs the guards one after another, up to the first refusal. The router itself would run them side by side. */
export const emOrdem = (...guards: Type<CanActivate>[]): CanActivateFn => {
  return (route, state) => {
    const injector = inject(Injector);
    return from(guards).pipe(
      concatMap((guard) => defer(() => asStream(injector.get(guard).canActivate(route, state))).pipe(first())),
      takeWhile((answer) => answer === true, true),
      last(),
      map((answer) => answer || recusar(injector.get(Router), injector.get(GoBackService))),
      // Wait a tick: a guard may answer while NgRx is still handling an action. If the page were created right then,
      // NgRx would add the page's own parts of the state only afterwards, too late for the page to read them.
      observeOn(asapScheduler),
    );
  };
};

/**
 * Refuses a page. After a step back, also replaces the refused page's entry in the browser's history with the page that
 * stays open. Without this, each further step back would lead to the refused page again.
 */
const recusar = (router: Router, { isHistoryStep }: GoBackService): GuardResult =>
  isHistoryStep && router.parseUrl(router.url);

const asStream = (answer: MaybeAsync<GuardResult>): Observable<GuardResult> =>
  isObservable(answer) ? answer : answer instanceof Promise ? from(answer) : of(answer);
