import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged, filter } from 'rxjs';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** Reads the open purchase from the state. Unlike `CompraEmProcessoFacade`, this facade never sends a request. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoProviderFacade {
  private readonly store = inject(Store);

  /** Null if there is no open purchase. Also null until the store has answered. */
  readonly compraGuardada$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcesso);

  /** The `cd` of the open purchase. Without an open purchase, the selected `cd`. */
  readonly lugar$ = this.store
    .select(
      createSelector(
        filialSelectors.getData,
        centroDistribuicaoSelectors.getCdSelecionado,
        compraEmProcessoSelectors.getCompraEmProcesso,
        (filial, cd, compra) =>
          filial && (compra || cd) ? { filialId: filial.id, cdId: centroDaCompra(compra, cd ?? undefined) } : null,
      ),
    )
    .pipe(
      filter((lugar) => lugar !== null),
      distinctUntilChanged(dequal),
    );
}
