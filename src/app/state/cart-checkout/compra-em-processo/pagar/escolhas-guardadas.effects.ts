import { inject, Injectable } from '@angular/core';
import { createEffect } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, filter, of, switchMap, tap } from 'rxjs';
import { type Cupom } from '@app/core/models/cupom';
import { type CodigoPromocional } from '@app/core/models/desconto';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';

const KEY = 'escolhas-do-pagamento';

interface Escolhas {
  compraId: number;
  /** After a reload, the dates in the coupons are text. */
  cupons: Cupom[];
  codigoPromocional: CodigoPromocional;
  cashback: number;
}

/**
 * Saves the coupons, the promotion code and the cashback that the customer has chosen for the open purchase, and chooses
 * them again after a reload of this tab.
 */
@Injectable()
export class EscolhasGuardadasEffects {
  private readonly compraId$ = inject(Store).select(compraEmProcessoSelectors.getCompraEmProcessoId);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly descontoFacade = inject(DescontoFacade);

  guardar$ = createEffect(
    () =>
      this.compraId$.pipe(
        // Go on saving after the purchase has ended: its choices are reset then, and must disappear from the storage.
        filter((compraId) => compraId !== null),
        tap((compraId) => this.escolherDeNovo(compraId)),
        switchMap((compraId) =>
          combineLatest({
            compraId: of(compraId),
            cupons: this.cupomFacade.cuponsSelecionados$,
            codigoPromocional: this.descontoFacade.codigoPromocional$,
            cashback: this.compraEmProcessoFacade.cashbackUtilizado$,
          }),
        ),
        tap(guardarEscolhas),
      ),
    { dispatch: false },
  );

  /** The payment page asks the store whether the coupons are still valid; `setarCodigo` checks the promotion code. */
  private escolherDeNovo(compraId: number): void {
    const guardadas = lerEscolhas();
    if (guardadas?.compraId !== compraId) return;
    const { cupons, codigoPromocional, cashback } = guardadas;
    if (cupons.length) this.cupomFacade.setCuponsSelecionados(cupons);
    if (codigoPromocional.codigo) this.descontoFacade.setarCodigo(codigoPromocional);
    if (cashback) this.compraEmProcessoFacade.setCashback(cashback);
  }
}

const guardarEscolhas = (escolhas: Escolhas): void => {
  try {
    sessionStorage.setItem(KEY, JSON.stringify(escolhas));
  } catch {
    // Ignore the error: the choices are still in the state, and only a reload would lose them.
  }
};

const lerEscolhas = (): Escolhas | null => {
  try {
    return JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as Escolhas | null;
  } catch {
    return null;
  }
};
