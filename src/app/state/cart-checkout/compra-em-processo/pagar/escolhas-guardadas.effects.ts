import { inject, Injectable } from '@angular/core';
import { createEffect } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, filter, of, switchMap, tap } from 'rxjs';
import { type Cupom } from '@app/core/models/cupom';
import { type CodigoPromocional } from '@app/core/models/desconto';
import { guardarNaAba, lerDaAba } from '@app/state/base/guardado-na-aba';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';

const KEY = 'escolhas-do-pagamento';

interface Escolhas {
  compraId: number;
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
        tap((escolhas) => guardarNaAba(KEY, escolhas)),
      ),
    { dispatch: false },
  );

  /**
   * Selects the saved coupons, promotion code and cashback again. Doesn't check the coupons: the payment page asks the
   * store whether they are still valid.
   */
  private escolherDeNovo(compraId: number): void {
    const guardadas = lerDaAba<Escolhas>(KEY);
    if (guardadas?.compraId !== compraId) return;
    const { cupons, codigoPromocional, cashback } = guardadas;
    if (cupons.length) this.cupomFacade.setCuponsSelecionados(cupons);
    if (codigoPromocional.codigo) this.descontoFacade.setarCodigo(codigoPromocional);
    if (cashback) this.compraEmProcessoFacade.setCashback(cashback);
  }
}
