import { createFeatureSelector, createSelector, type MemoizedSelector } from '@ngrx/store';
import { type BaseState } from '@app/state/base/base-state';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';

type FeatureSelector<Result> = MemoizedSelector<object, Result>;

/** Each call creates a new selector with an empty cache, so call these methods only once, in a facade's field. */
export class BaseSelectors<State extends BaseState> {
  readonly createFeatureSelector: FeatureSelector<State>;

  constructor(stateFeatureKey: string) {
    this.createFeatureSelector = createFeatureSelector<State>(stateFeatureKey);
  }

  getData(): FeatureSelector<State['data']> {
    return this.select((state) => state.data);
  }

  getError(): FeatureSelector<State['error']> {
    return this.select((state) => state.error);
  }

  isLoading(): FeatureSelector<boolean> {
    return this.select(({ status }) => status === RequestStatus.LOADING);
  }

  /** True once a request has ended, even if it has failed. */
  isLoaded(): FeatureSelector<boolean> {
    return this.select(({ status }) => isLoaded(status));
  }

  isPending(): FeatureSelector<boolean> {
    return this.select(({ status }) => status === RequestStatus.PENDING);
  }

  hasError(): FeatureSelector<boolean> {
    return this.select(({ status }) => status === RequestStatus.ERROR);
  }

  protected select<Result>(project: (state: State) => Result): FeatureSelector<Result> {
    return createSelector(this.createFeatureSelector, project);
  }
}
