/*
 * Selectors for the overlay's state.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { loadingFeatureKey, type LoadingState } from '@app/state/base/loading/loading.reducer';

class LoadingSelectors extends BaseSelectors<LoadingState> {
  /**
   * Undefined while the overlay is hidden, because the initial `data` is empty.
   */
  readonly getTextLoading = this.select(({ data }) => data.textLoading);
}

export const loadingSelectors = new LoadingSelectors(loadingFeatureKey);
