/*
 * Builds the memoized selectors that features with a `BaseState` have in common. The constructor
 * finds the feature by its key, and `select` derives each selector from it; subclasses can use
 * `select` for their own.
 */
import { createFeatureSelector, createSelector, type MemoizedSelector } from '@ngrx/store';
import { type BaseState } from '@app/state/base/base-state';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';

type FeatureSelector<Result> = MemoizedSelector<object, Result>;

export class BaseSelectors<State extends BaseState> {
  readonly getData: FeatureSelector<State['data']>;
  readonly getError: FeatureSelector<State['error']>;
  readonly isLoading: FeatureSelector<boolean>;
  /** True once a request has ended, even if it has failed. */
  readonly isLoaded: FeatureSelector<boolean>;
  readonly isPending: FeatureSelector<boolean>;
  readonly hasError: FeatureSelector<boolean>;

  private readonly estado: FeatureSelector<State>;

  constructor(stateFeatureKey: string) {
    // Must come before the calls of `select`, which pass `estado` on at once. The key must be that
    // of a registered feature: otherwise the state is undefined, and the destructuring below
    // throws.
    this.estado = createFeatureSelector<State>(stateFeatureKey);
    this.getData = this.select(({ data }) => data);
    this.getError = this.select(({ error }) => error);
    this.isLoading = this.select(({ status }) => status === RequestStatus.LOADING);
    this.isLoaded = this.select(({ status }) => isLoaded(status));
    this.isPending = this.select(({ status }) => status === RequestStatus.PENDING);
    this.hasError = this.select(({ status }) => status === RequestStatus.ERROR);
  }

  protected select<Result>(project: (state: State) => Result): FeatureSelector<Result> {
    return createSelector(this.estado, project);
  }
}
