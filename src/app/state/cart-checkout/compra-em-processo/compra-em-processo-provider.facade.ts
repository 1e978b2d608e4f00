import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';

/** For those on whom the purchase in process depends: reads it, never loads it. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoProviderFacade {
  readonly compraEmProcesso$ = inject(Store).select(compraEmProcessoSelectors.getCompraEmProcesso());
}
