import { inject, type Provider } from '@angular/core';
import { defaultEffectsErrorHandler, EFFECTS_ERROR_HANDLER, type EffectsErrorHandler } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { switchMap } from 'rxjs';
import { selectEndedLogins } from '@app/state/ended-logins';

/**
 * Restarts all effects when a customer logs out, so that they drop running and queued requests. This is done in the
 * error handler, because it is the only place where NgRx lets us wrap all effects.
 */
export const provideEffectsOfOneLogin = (): Provider => ({
  provide: EFFECTS_ERROR_HANDLER,
  useFactory: (): EffectsErrorHandler => {
    const endedLogins$ = inject(Store).select(selectEndedLogins);
    return (effect$, errors) => endedLogins$.pipe(switchMap(() => defaultEffectsErrorHandler(effect$, errors)));
  },
});
