import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import {
  catchError,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  mergeMap,
  pairwise,
  takeUntil,
  tap,
} from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { procurarFeita } from '@app/state/base/conferir-escrita';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { pagamentoDaCarteira } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira.service';
import { DepoisDaFalhaService } from '@app/state/cart-checkout/compra-em-processo/pagar/depois-da-falha.service';

/**
 * Asks the store whether the customer has paid with the code of a digital wallet, such as a PIX code, and cancels such
 * codes.
 */
@Injectable()
export class CarteiraDigitalEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraWSService = inject(CompraWSService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly depoisDaFalha = inject(DepoisDaFalhaService);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly recusaService = inject(RecusaService);

  /**
   * Asks the store whether the customer has paid with the wallet's code. The page that shows the code requests this
   * every two seconds.
   */
  verificarPagamentoDigital$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.verificarPagamentoDigital),
      attachLatestOnce(this.compraEmProcessoFacade.compraEmProcesso$),
      filter(([{ compraId }, compra]) => compra?.id === compraId),
      mergeMap(([{ filialId, compraId, compraPagamentoId }]) =>
        this.compraWSService.verificarPagamentoDigital(filialId, compraId, compraPagamentoId).pipe(
          mapResponse({
            next: ({ message, success }) =>
              CompraEmProcessoActions.verificarPagamentoDigitalSuccess({
                message,
                success: success ?? false,
                compraId,
              }),
            error: (error: ApiError) => {
              // If the answer is missing, show no message: the page asks again within 2 s.
              if (!isIncerta(error)) this.recusaService.mostrar(error);
              return CompraEmProcessoActions.verificarPagamentoDigitalFailure({ error });
            },
          }),
          // Once the purchase is paid, drop the answers to requests that are still running: they would remove the
          // customer's next purchase from the state.
          takeUntil(this.pagamentoEfetuado(compraId)),
        ),
      ),
    ),
  );

  verificarPagamentoDigitalSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.verificarPagamentoDigitalSuccess),
      filter(({ success }) => success),
      map(({ compraId }) => CompraEmProcessoActions.pagamentoDigitalEfetuado({ compraId })),
    ),
  );

  /**
   * Cancels a wallet's code when a new code replaces it. The customer may still have the old code, and could pay twice.
   */
  encerrarCodigoAnterior$ = createEffect(() =>
    this.compraProviderFacade.compraGuardada$.pipe(
      map((compra) => ({ compra, codigoId: pagamentoDaCarteira(compra)?.id })),
      distinctUntilChanged((antes, agora) => antes.codigoId === agora.codigoId),
      pairwise(),
      mergeMap(([antes, agora]) =>
        antes.compra && antes.codigoId && agora.codigoId && antes.compra.id === agora.compra?.id
          ? this.codigoDaCarteiraService
              .encerrarCodigo(antes.compra.filial_id, antes.compra.id, antes.codigoId)
              .pipe(catchError(() => EMPTY))
          : EMPTY,
      ),
      filter((fim) => fim === 'pago'),
      map(() => CompraEmProcessoActions.getCompraEmProcesso(true)),
    ),
  );

  cancelarPagamentoDigital$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.cancelarPagamentoDigital),
      exhaustMap(({ filialId, compraId, compraPagamentoId }) =>
        this.compraWSService.cancelarPagamentoDigital(filialId, compraId, compraPagamentoId).pipe(
          catchError((error: ApiError) => {
            const cancelado$ = this.conferirCompraService.lerAberta(filialId).pipe(
              filter((compra) => compra?.id === compraId && !pagamentoDaCarteira(compra)),
              map((): WsResponse => ({})),
            );
            return procurarFeita(cancelado$, error).pipe(this.loadingFacade.ateConferirPagamento());
          }),
          map(({ message }) => CompraEmProcessoActions.cancelarPagamentoDigitalSuccess({ message })),
          catchError((error: ApiError) => {
            const falhou = CompraEmProcessoActions.cancelarPagamentoDigitalFailure({ error });
            return this.depoisDaFalha.conferir(filialId, compraId, falhou, (compra) => !pagamentoDaCarteira(compra));
          }),
          // If the purchase is paid before the code is cancelled, drop the answer to the cancellation: it would lead
          // the customer back to the payment page.
          takeUntil(this.actions$.pipe(ofType(CompraEmProcessoActions.resetCompraEmProcesso))),
        ),
      ),
    ),
  );

  cancelarPagamentoDigitalSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.cancelarPagamentoDigitalSuccess),
        tap(() => void this.router.navigateByUrl('pagamento')),
      ),
    { dispatch: false },
  );

  private pagamentoEfetuado(compraId: number) {
    return this.actions$.pipe(
      ofType(CompraEmProcessoActions.pagamentoDigitalEfetuado),
      filter((efetuado) => efetuado.compraId === compraId),
    );
  }
}
