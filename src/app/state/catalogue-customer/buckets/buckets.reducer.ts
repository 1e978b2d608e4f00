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

/** Empty base URLs, for the kinds of files whose URL the store doesn't send: their file names stay unchanged. */
const semEndereco = Object.values(BucketTipo).map((model): Bucket => ({ model, localizacao: '' }));

export const bucketsReducer = createReducer(
  initialBucketsState,
  on(BucketsActions.loadBucketsSuccess, (state, { buckets }) => {
    const comEndereco = (buckets ?? []).filter((bucket) => bucket?.localizacao);
    // `setAll` keeps the first record of each kind: the empty URLs must come last.
    return bucketsAdapter.setAll([...comEndereco, ...semEndereco], { ...state, status: RequestStatus.SUCCESS });
  }),
);
