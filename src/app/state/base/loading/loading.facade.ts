import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { LoadingActions } from '@app/state/base/loading/loading.actions';
import { loadingSelectors } from '@app/state/base/loading/loading.selectors';

/** The app-wide loading overlay. */
@Injectable({ providedIn: 'root' })
export class LoadingFacade {
  private readonly store = inject(Store);

  readonly isLoading$ = this.store.select(loadingSelectors.isLoading());
  readonly textLoading$ = this.store.select(loadingSelectors.getTextLoading());

  setLoading(textLoading: string): void {
    this.store.dispatch(LoadingActions.setLoading({ textLoading }));
  }

  disableLoading(): void {
    this.store.dispatch(LoadingActions.disableLoading());
  }
}
