/*
 * Looks up the base URL of one kind of file in the bucket entities.
 */
import { type BucketTipo } from '@app/core/models/tabelas/bucket-tipo';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { bucketsFeatureKey, type BucketsState } from '@app/state/catalogue-customer/buckets/buckets.reducer';

class BucketsSelectors extends BaseSelectors<BucketsState> {
  getLocalizacao(model: BucketTipo) {
    // The entities are keyed by `model` and empty until the first `loadBucketsSuccess`, so the
    // result is undefined until then.
    return this.select(({ entities }) => entities[model]?.localizacao);
  }
}

export const bucketsSelectors = new BucketsSelectors(bucketsFeatureKey);
