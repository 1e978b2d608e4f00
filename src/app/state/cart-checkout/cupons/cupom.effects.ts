import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { switchMap } from 'rxjs';
import { CupomApiService } from '@app/core/api/clients/cupom-api.service';
import { type ApiError } from '@app/core/models/api';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CupomActions } from '@app/state/cart-checkout/cupons/cupom.actions';

@Injectable()
export class CupomEffects {
  private readonly actions$ = inject(Actions);
  private readonly cupomApiService = inject(CupomApiService);

  /** Both fill one list: the last request wins, whichever it was. */
  getCupons$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CupomActions.getCupons, CupomActions.getCuponsDisponiveis),
      switchMap(({ type }) =>
        type === CupomActions.getCupons.type
          ? this.cupomApiService.getMeusCupons().pipe(
              mapResponse({
                next: ({ data }) => CupomActions.getCuponsSuccess({ meusCupons: data }),
                error: (error: ApiError) => CupomActions.getCuponsFailure({ error }),
              }),
            )
          : this.cupomApiService.getMeusCuponsDisponiveis().pipe(
              mapResponse({
                next: ({ data }) => CupomActions.getCuponsDisponiveisSuccess({ meusCupons: data }),
                error: (error: ApiError) => CupomActions.getCuponsDisponiveisFailure({ error }),
              }),
            ),
      ),
    ),
  );

  getCuponsFailure$ = mostrarRecusa(CupomActions.getCuponsFailure);
  getCuponsDisponiveisFailure$ = mostrarRecusa(CupomActions.getCuponsDisponiveisFailure);
}
