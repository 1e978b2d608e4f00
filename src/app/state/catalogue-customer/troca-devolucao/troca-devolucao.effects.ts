/*
 * Reads the purchase for an exchange or return. It joins the requested id with the branch, because
 * the service needs both, and hands the answer or the error to the reducer as an action.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';

@Injectable()
export class TrocaDevolucaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly trocaDevolucaoService = inject(TrocaDevolucaoService);
  private readonly filialFacade = inject(FilialFacade);

  /**
   * If purchase 7 is requested and then 8 before the first answer, `switchMap` drops the answer
   * for 7, so it can't replace the newer purchase in the state.
   */
  getCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TrocaDevolucaoActions.getCompra),
      attachLatest(this.filialFacade.filial$),
      switchMap(([{ compraId }, filial]) =>
        this.trocaDevolucaoService.getDetalhesDaCompra(filial.id, compraId).pipe(
          mapLeitura({
            next: (compra) => TrocaDevolucaoActions.getCompraSuccess({ compra }),
            error: (error: ApiError) => TrocaDevolucaoActions.getCompraFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
