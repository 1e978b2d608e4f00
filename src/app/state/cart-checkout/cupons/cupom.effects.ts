import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { switchMap } from 'rxjs';
import { CupomApiService } from '@app/core/api/clients/cupom-api.service';
import { type ApiError } from '@app/core/models/api';
import { CupomActions } from '@app/state/cart-checkout/cupons/cupom.actions';

@Injectable()
export class CupomEffects {
  private readonly actions$ = inject(Actions);
  private readonly cupomApiService = inject(CupomApiService);

  getCupons$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CupomActions.getCupons),
      switchMap(() =>
        this.cupomApiService.getMeusCupons().pipe(
          mapResponse({
            next: ({ data }) => CupomActions.getCuponsSuccess({ meusCupons: data }),
            error: (error: ApiError) => CupomActions.getCuponsFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getCuponsDisponiveis$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CupomActions.getCuponsDisponiveis),
      switchMap(() =>
        this.cupomApiService.getMeusCuponsDisponiveis().pipe(
          mapResponse({
            next: ({ data }) => CupomActions.getCuponsDisponiveisSuccess({ meusCupons: data }),
            error: (error: ApiError) => CupomActions.getCuponsDisponiveisFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
