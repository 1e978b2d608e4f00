import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged, filter } from 'rxjs';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** The open purchase for other features. See `CompraEmProcessoFacade` for the stream to take. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoProviderFacade {
  private readonly store = inject(Store);

  /** Null also while nobody knows whether there is a purchase. Reading it starts no request. */
  readonly compraGuardada$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcesso());

  /** The centre that sells: the open purchase's, or else the selected one. */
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
