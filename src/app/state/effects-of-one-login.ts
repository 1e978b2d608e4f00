import { inject, type Provider } from '@angular/core';
import { defaultEffectsErrorHandler, EFFECTS_ERROR_HANDLER, type EffectsErrorHandler } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { switchMap } from 'rxjs';
import { selectEndedLogins } from '@app/state/ended-logins';

/**
 * Effects belong to a login: what they wait for, have in their queue or would repeat later ends with it. The framework
 * hands each effect to its error handler: the one place where all of them can be wrapped.
 */
export const provideEffectsOfOneLogin = (): Provider => ({
  provide: EFFECTS_ERROR_HANDLER,
  useFactory: (): EffectsErrorHandler => {
    const endedLogins$ = inject(Store).select(selectEndedLogins);
    return (effect$, errors) => endedLogins$.pipe(switchMap(() => defaultEffectsErrorHandler(effect$, errors)));
  },
});
