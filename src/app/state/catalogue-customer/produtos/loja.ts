import { inject } from '@angular/core';
import { dequal } from 'dequal/lite';
import { combineLatest, distinctUntilChanged, map, type Observable } from 'rxjs';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

/** Where products are asked for, and where their pictures lie. */
export interface Loja {
  filialId: number;
  cdId: number;
  bucket: string | undefined;
}

/** Now and after each change. A centre's record that comes again is none: it must not repeat requests. */
export const injectLoja = (): Observable<Loja> =>
  combineLatest([inject(CdFacade).filialECdSelecionado$, inject(BucketsFacade).bucketProduto$]).pipe(
    map(([[filial, cd], bucket]) => ({ filialId: filial.id, cdId: cd.id, bucket })),
    distinctUntilChanged<Loja>(dequal),
  );
