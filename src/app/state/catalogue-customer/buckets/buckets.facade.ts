import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type Bucket } from '@app/core/models/bucket';
import { BucketTipo } from '@app/core/models/tabelas/bucket-tipo';
import { BucketsActions } from '@app/state/catalogue-customer/buckets/buckets.actions';
import { bucketsSelectors } from '@app/state/catalogue-customer/buckets/buckets.selectors';

/** The base URLs of the store's files, one for each kind of file. Undefined until the `filial` has loaded. */
@Injectable({ providedIn: 'root' })
export class BucketsFacade {
  private readonly store = inject(Store);

  readonly bucketProduto$ = this.store.select(bucketsSelectors.getLocalizacao(BucketTipo.Produto));
  readonly bucketCategoria$ = this.store.select(bucketsSelectors.getLocalizacao(BucketTipo.Categoria));
  readonly bucketS3$ = this.store.select(bucketsSelectors.getLocalizacao(BucketTipo.S3));

  setBuckets(buckets: Bucket[]): void {
    this.store.dispatch(BucketsActions.loadBucketsSuccess({ buckets }));
  }
}
