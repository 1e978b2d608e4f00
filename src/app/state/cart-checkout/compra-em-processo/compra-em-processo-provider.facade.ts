import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged, filter } from 'rxjs';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** For those on whom the purchase in process depends: reads it, never loads it. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoProviderFacade {
  private readonly store = inject(Store);

  /** As held; reading it starts no load. */
  readonly compraGuardada$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcesso());

  /** Whom to ask about it: its own centre, or without a purchase the selected one. */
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
