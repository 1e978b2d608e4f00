import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, map, switchMap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { failOnRefusal } from '@app/core/ws/refusal';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';

@Injectable()
export class TrocaDevolucaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly trocaDevolucaoService = inject(TrocaDevolucaoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly filialFacade = inject(FilialFacade);

  getCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TrocaDevolucaoActions.getCompra),
      attachLatest(this.filialFacade.filial$),
      switchMap(([{ compraId }, filial]) =>
        this.trocaDevolucaoService.getDetalhesDaCompra(filial.id, compraId).pipe(
          mapResponse({
            next: (compra) => TrocaDevolucaoActions.getCompraSuccess({ compra }),
            error: (error: ApiError) => TrocaDevolucaoActions.getCompraFailure({ error }),
          }),
        ),
      ),
    ),
  );

  confirmaTrocaDevolucao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TrocaDevolucaoActions.confirmaTrocaDevolucao),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([{ payload }, [filial, cd]]) =>
        this.trocaDevolucaoService.confirmaTrocaDevolucao(filial.id, cd.id, payload).pipe(
          map(failOnRefusal),
          mapResponse({
            next: (pedido) => TrocaDevolucaoActions.confirmaTrocaDevolucaoSuccess({ pedido }),
            error: (error: ApiError) => TrocaDevolucaoActions.confirmaTrocaDevolucaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  confirmaTrocaDevolucaoFailure$ = mostrarRecusa(TrocaDevolucaoActions.confirmaTrocaDevolucaoFailure);
}
