import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type Bucket } from '@app/core/models/bucket';
import { BucketTipo } from '@app/core/models/tabelas/bucket-tipo';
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

/** Where a place is missing, the names of its files stand as they are. */
const semLugar = Object.values(BucketTipo).map((model): Bucket => ({ model, localizacao: '' }));

export const bucketsReducer = createReducer(
  initialBucketsState,
  on(BucketsActions.loadBucketsSuccess, (state, { buckets }) => {
    const comLugar = (buckets ?? []).filter((bucket) => bucket?.localizacao);
    return bucketsAdapter.setAll([...comLugar, ...semLugar], { ...state, status: RequestStatus.SUCCESS });
  }),
);
