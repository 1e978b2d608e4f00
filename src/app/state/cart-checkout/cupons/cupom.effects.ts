import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { filter, map, switchMap } from 'rxjs';
import { CupomApiService } from '@app/core/api/clients/cupom-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CupomActions } from '@app/state/cart-checkout/cupons/cupom.actions';

@Injectable()
export class CupomEffects {
  private readonly actions$ = inject(Actions);
  private readonly cupomApiService = inject(CupomApiService);

  /**
   * Reads all coupons, or only those that can be used now. One effect handles both actions, so that a new request
   * cancels an earlier one: both answers replace the same list in the state.
   */
  getCupons$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CupomActions.getCupons, CupomActions.getCuponsDisponiveis),
      switchMap(({ type }) =>
        type === CupomActions.getCupons.type
          ? this.cupomApiService.getMeusCupons().pipe(
              mapLeitura({
                next: ({ data }) => CupomActions.getCuponsSuccess({ meusCupons: data }),
                error: (error: ApiError) => CupomActions.getCuponsFailure({ error }),
              }),
            )
          : this.cupomApiService.getMeusCuponsDisponiveis().pipe(
              mapLeitura({
                next: ({ data }) => CupomActions.getCuponsDisponiveisSuccess({ meusCupons: data }),
                error: (error: ApiError) => CupomActions.getCuponsDisponiveisFailure({ error }),
              }),
            ),
      ),
    ),
  );

  /** Reads the coupons again after a refused payment: a chosen coupon may have been used on another device. */
  relerDepoisDaRecusa$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompraFailure),
      filter(({ error }) => !isIncerta(error)),
      map(() => CupomActions.getCuponsDisponiveis()),
    ),
  );

  getCuponsFailure$ = mostrarRecusa(CupomActions.getCuponsFailure);
  getCuponsDisponiveisFailure$ = mostrarRecusa(CupomActions.getCuponsDisponiveisFailure);
}
