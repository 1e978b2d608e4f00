import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type Bucket } from '@app/core/models/bucket';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const bucketsFeatureKey = 'buckets';

export type BucketsState = BaseState<null, null> & EntityState<Bucket>;

export const bucketsAdapter = createEntityAdapter<Bucket>({ selectId: ({ model }) => model });

export const initialBucketsState: BucketsState = bucketsAdapter.getInitialState({
  data: null,
  status: RequestStatus.PENDING,
  error: null,
});
