import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, map, switchMap, tap } from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { failOnError, failUnlessSuccess } from '@app/core/ws/refusal';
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
  private readonly messageService = inject(MessageService);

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
          tap((reply) => this.explicarRecusa(reply)),
          map((reply) => (reply.success === undefined ? failOnError(reply) : failUnlessSuccess(reply))),
          mapResponse({
            next: (pedido) => TrocaDevolucaoActions.confirmaTrocaDevolucaoSuccess({ pedido }),
            error: (error: ApiError) => TrocaDevolucaoActions.confirmaTrocaDevolucaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  confirmaTrocaDevolucaoFailure$ = mostrarRecusa(TrocaDevolucaoActions.confirmaTrocaDevolucaoFailure);

  /** The HTTP layer tells the customer of every failure but this: a refusal answered with status 200. */
  private explicarRecusa(reply: WsResponse): void {
    if (!reply.error && reply.success !== false) return;
    const mensagem = reply.message || mensagemDoServidor({ error: reply });
    this.messageService.openErrorMessage(mensagem || 'A solicitação não foi aceita.', 2);
  }
}
