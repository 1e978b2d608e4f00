import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type Bucket } from '@app/core/models/bucket';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { BucketsActions } from '@app/state/catalogue-customer/buckets/buckets.actions';

export const bucketsFeatureKey = 'buckets';

export type BucketsState = BaseState<null, null> & EntityState<Bucket>;

export const bucketsAdapter = createEntityAdapter<Bucket>({ selectId: ({ model }) => model });

export const initialBucketsState: BucketsState = bucketsAdapter.getInitialState({
  data: null,
  status: RequestStatus.PENDING,
  error: null,
});

export const bucketsReducer = createReducer(
  initialBucketsState,
  on(BucketsActions.loadBucketsSuccess, (state, { buckets }) =>
    bucketsAdapter.setAll(buckets, { ...state, status: RequestStatus.SUCCESS }),
  ),
);
