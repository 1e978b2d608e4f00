/*
 * Fetches the loyalty discounts of a purchase and hands them to the reducer through a success or
 * failure action. A request is first joined with the branch, the product bucket and the flag that
 * says whether the programme is active; only with an active programme does it reach the service.
 * The products in the answer go through `BucketsService` before they are stored, so readers of the
 * state get them already prepared.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { filter, switchMap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { FidelidadeWsService } from '@app/core/ws/clients/fidelidade-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { forgetAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { FidelidadeActions } from '@app/state/cart-checkout/fidelidade/fidelidade.actions';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class FidelidadeEffects {
  private readonly actions$ = inject(Actions);
  private readonly fidelidadeWsService = inject(FidelidadeWsService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly filialFacade = inject(FilialFacade);

  /**
   * The injected fields have to be initialised before this one, because `createEffect` runs its
   * function at once. The commas in the `filter` pattern skip the action, the branch and the
   * bucket, so a change in the order of the joined streams has to be repeated there and in
   * `switchMap`. A newer request replaces the one in progress.
   */
  getDescontoFidelidadeCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FidelidadeActions.getDescontosFidelidadeCompra),
      attachLatestOnce(
        this.filialFacade.filial$,
        this.bucketsFacade.bucketProduto$,
        this.fidelidadeFacade.isFidelidadeAtivo$,
      ),
      filter(([, , , isFidelidadeAtivo]) => isFidelidadeAtivo),
      switchMap(([{ compraId }, filial, bucketProduto]) =>
        this.fidelidadeWsService.getOfertasFidelidade(filial.id, compraId).pipe(
          mapLeitura({
            next: ({ desconto }) => {
              // An answer without `desconto` is a success with null, not a failure. Otherwise the
              // discount is copied with a new `produtos` array, and its other fields stay as
              // received.
              const descontoFidelidade = desconto
                ? {
                    ...desconto,
                    produtos: desconto.produtos.map((produto) =>
                      this.bucketsService.addBucketProduto(produto, bucketProduto),
                    ),
                  }
                : null;
              return FidelidadeActions.getDescontosFidelidadeCompraSuccess({ descontoFidelidade });
            },
            error: (error: ApiError) => FidelidadeActions.getDescontosFidelidadeCompraFailure({ error }),
          }),
        ),
      ),
      // Cancel the request when the customer pays: its answer would change the total on the page, but not the amount
      // paid.
      forgetAt(
        this.actions$,
        FidelidadeActions.resetDescontosFidelidadeCompra,
        CompraEmProcessoActions.finalizarCompra,
      ),
    ),
  );
}
