/*
 * Loads the showcases for the selected branch and distribution centre. The facade dispatches the
 * request, this effect adds both ids and calls the service, and the reducer stores the list or the
 * error.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { VitrineApiService } from '@app/core/api/clients/vitrine-api.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { VitrineDedicadaActions } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.actions';

@Injectable()
export class VitrineDedicadaEffects {
  private readonly actions$ = inject(Actions);
  private readonly vitrineApiService = inject(VitrineApiService);
  private readonly cdFacade = inject(CdFacade);

  /**
   * `switchMap` keeps only the latest request, so a slow answer to an earlier one can't overwrite
   * the newer list. The error becomes an action inside the inner stream, which leaves the effect
   * ready for the next request.
   */
  getVitrines$ = createEffect(() =>
    this.actions$.pipe(
      ofType(VitrineDedicadaActions.getVitrines),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.vitrineApiService.getVitrines(filial.id, cd.id).pipe(
          mapLeitura({
            next: (vitrines) => VitrineDedicadaActions.getVitrinesSuccess({ vitrines }),
            error: (error) => VitrineDedicadaActions.getVitrinesFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
