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

/**
 * An empty base URL for each kind of file. It is used if the store sends no base URL for that kind, and leaves the file
 * names unchanged.
 */
const semEndereco = Object.values(BucketTipo).map((model): Bucket => ({ model, localizacao: '' }));

export const bucketsReducer = createReducer(
  initialBucketsState,
  on(BucketsActions.loadBucketsSuccess, (state, { buckets }) => {
    const comEndereco = (buckets ?? []).filter((bucket) => bucket?.localizacao);
    // `setAll` keeps the first record for each kind of file, so the empty base URLs must come last.
    return bucketsAdapter.setAll([...comEndereco, ...semEndereco], { ...state, status: RequestStatus.SUCCESS });
  }),
);
