import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, filter, map, type Observable, switchMap } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { failOnRefusal } from '@app/core/ws/refusal';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { forgetAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';

@Injectable()
export class TrocaDevolucaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly trocaDevolucaoService = inject(TrocaDevolucaoService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly cdFacade = inject(CdFacade);
  private readonly filialFacade = inject(FilialFacade);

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
      // Stop reading the purchase when the customer confirms the exchange or return. Both requests share one status, so
      // a late answer with the purchase would look like the answer to the confirmation.
      forgetAt(this.actions$, TrocaDevolucaoActions.confirmaTrocaDevolucao),
    ),
  );

  /**
   * If the answer is lost, checks whether the store's list contains a new exchange or return, so that the customer
   * doesn't ask for it twice.
   */
  confirmaTrocaDevolucao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TrocaDevolucaoActions.confirmaTrocaDevolucao),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([{ payload }, [filial, cd]]) =>
        this.lerSolicitacoes(filial.id).pipe(
          switchMap((antes) =>
            this.trocaDevolucaoService.confirmaTrocaDevolucao(filial.id, cd.id, payload).pipe(
              conferirEscrita(
                this.lerSolicitacoes(filial.id).pipe(
                  filter((agora) => agora.some((id) => !antes.includes(id))),
                  map((): WsResponse => ({ success: true })),
                ),
              ),
            ),
          ),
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

  private lerSolicitacoes(filialId: number): Observable<number[]> {
    return this.compraApiService.getTrocaDevolucao(filialId, true).pipe(map(({ data }) => data.map(({ id }) => id)));
  }
}
