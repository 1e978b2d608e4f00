import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { filter, map, switchMap, takeUntil } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { FidelidadeWsService } from '@app/core/ws/clients/fidelidade-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { FidelidadeActions } from '@app/state/cart-checkout/fidelidade/fidelidade.actions';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class FidelidadeEffects {
  private readonly actions$ = inject(Actions);
  private readonly fidelidadeWsService = inject(FidelidadeWsService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly filialFacade = inject(FilialFacade);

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
          // What comes once the payment is on its way would change only what is shown.
          takeUntil(
            this.actions$.pipe(
              ofType(FidelidadeActions.resetDescontosFidelidadeCompra, CompraEmProcessoActions.finalizarCompra),
            ),
          ),
        ),
      ),
    ),
  );

  setIsFidelidadeAtivo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
      map(({ fidelidade }) =>
        FidelidadeActions.setFidelidadeAtivo({ isFidelidadeAtivo: fidelidade?.configuracoes.propz?.ativo ?? false }),
      ),
    ),
  );
}
