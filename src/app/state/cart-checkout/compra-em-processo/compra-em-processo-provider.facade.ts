import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged, filter } from 'rxjs';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** The open purchase for other features. `CompraEmProcessoFacade` says which stream is for what. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoProviderFacade {
  private readonly store = inject(Store);

  /** Null also while it isn't known whether there is a purchase. Subscribing starts no request. */
  readonly compraGuardada$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcesso());

  /** The centre of the open purchase; without a purchase, the selected centre. */
  readonly lugar$ = this.store
    .select(
      createSelector(
        filialSelectors.getData(),
        centroDistribuicaoSelectors.getCdSelecionado(),
        compraEmProcessoSelectors.getCompraEmProcesso(),
        (filial, cd, compra) =>
          filial && (compra || cd) ? { filialId: filial.id, cdId: centroDaCompra(compra, cd ?? undefined) } : null,
      ),
    )
    .pipe(
      filter((lugar) => lugar !== null),
      distinctUntilChanged(dequal),
    );
}
