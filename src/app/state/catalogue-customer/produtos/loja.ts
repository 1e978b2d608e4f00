import { inject } from '@angular/core';
import { dequal } from 'dequal/lite';
import { combineLatest, distinctUntilChanged, map, type Observable } from 'rxjs';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

/** The values that each request for products needs: the ids of `filial` and `cd`, and the base URL of the pictures. */
export interface Loja {
  filialId: number;
  cdId: number;
  bucket: string | undefined;
}

/**
 * Emits the current `Loja`. Emits again only if one of its values has changed, because each emission repeats the
 * requests for products.
 */
export const injectLoja = (): Observable<Loja> =>
  combineLatest([inject(CdFacade).filialECdSelecionado$, inject(BucketsFacade).bucketProduto$]).pipe(
    map(([[filial, cd], bucket]) => ({ filialId: filial.id, cdId: cd.id, bucket })),
    distinctUntilChanged<Loja>(dequal),
  );
