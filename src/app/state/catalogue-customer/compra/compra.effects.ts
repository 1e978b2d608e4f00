/*
 * Carries out what the purchase actions ask for. The lists of purchases share one path, `listar`,
 * while a single purchase has its own and is read again once a cancellation has ended. A
 * cancellation passes a check, is sent, and has a read of the purchase at hand to confirm it. A
 * repeated purchase goes through `IncluirProdutosService` and ends in success, in failure or in an
 * offer of replacements, which may itself lead to success. Both the offer and the success read the
 * cart again, so it shows what was put in.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, type ActionCreator } from '@ngrx/store';
import { EMPTY, filter, groupBy, map, mergeMap, type Observable, of, switchMap, tap } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type Compra } from '@app/core/models/compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { concatOnce } from '@app/state/base/concat-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensAdicionadosService } from '@app/state/cart-checkout/carrinho/itens-adicionados.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class CompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly compraApiService = inject(CompraApiService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensAdicionadosService = inject(ItensAdicionadosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly messageService = inject(MessageService);

  /**
   * With `calada` true, `listar` drops the failure action, so `getComprasFailure$` has nothing to
   * show.
   */
  getCompras$ = createEffect(() =>
    this.listar(
      CompraActions.getCompras,
      (filialId, calada) => this.compraApiService.getCompras(filialId, calada),
      CompraActions.getComprasSuccess,
      CompraActions.getComprasFailure,
    ),
  );

  /**
   * This request has no `calada`. It is undefined in `listar`, so a failure isn't filtered out.
   */
  getComprasEmAberto$ = createEffect(() =>
    this.listar(
      CompraActions.getComprasEmAberto,
      (filialId) => this.compraApiService.getComprasEmAberto(filialId),
      CompraActions.getComprasEmAbertoSuccess,
      CompraActions.getComprasEmAbertoFailure,
    ),
  );

  getTrocaDevolucao$ = createEffect(() =>
    this.listar(
      CompraActions.getTrocaDevolucao,
      (filialId, calada) => this.compraApiService.getTrocaDevolucao(filialId, calada),
      CompraActions.getTrocaDevolucaoSuccess,
      CompraActions.getTrocaDevolucaoFailure,
    ),
  );

  getComprasTrocasDevolucao$ = createEffect(() =>
    this.listar(
      CompraActions.getComprasTrocasDevolucao,
      (filialId) => this.compraApiService.getComprasTrocasDevolucao(filialId),
      CompraActions.getComprasTrocasDevolucaoSuccess,
      CompraActions.getComprasTrocasDevolucaoFailure,
    ),
  );

  /**
   * Needs neither a branch nor a bucket, so the request doesn't depend on other state.
   */
  getPrazoTrocaDevolucao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.getPrazoTrocaDevolucao),
      switchMap(() =>
        this.compraApiService.getPrazoTrocaDevolucao().pipe(
          mapLeitura({
            next: ({ data }) =>
              CompraActions.getPrazoTrocaDevolucaoSuccess({ prazoTroca: data.troca, prazoDevolucao: data.devolucao }),
            error: (error: ApiError) => CompraActions.getPrazoTrocaDevolucaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Reads a purchase when it is opened. Also reads it after a successful or failed cancellation, because its status may
   * have changed. `groupBy` is used because a plain `switchMap` would cancel the running request when the customer
   * opens another purchase.
   */
  getCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.getCompra, CompraActions.cancelarCompraSuccess, CompraActions.cancelarCompraFailure),
      attachLatestOnce(this.filialFacade.filial$, this.bucketsFacade.bucketProduto$, this.bucketsFacade.bucketS3$),
      groupBy(([{ compraId }]) => compraId),
      mergeMap((mesmaCompra$) =>
        mesmaCompra$.pipe(
          switchMap(([{ compraId, ...pedido }, filial, bucketProduto, bucketS3]) =>
            this.compraApiService.getCompra(filial.id, compraId, 'calada' in pedido && pedido.calada).pipe(
              mapLeitura({
                next: ({ data }) =>
                  CompraActions.getCompraSuccess({ compra: this.comImagens(data, bucketProduto, bucketS3) }),
                // `compraId` comes from the request, because a failure brings no purchase to take
                // it from. It tells which of several simultaneous reads has failed.
                error: (error: ApiError) => CompraActions.getCompraFailure({ compraId, error }),
              }),
            ),
          ),
        ),
      ),
    ),
  );

  /**
   * A single `switchMap` serves all purchases on purpose: the success action carries no
   * `compraId`, so a late answer for the former purchase couldn't be told from the answer for the
   * current one.
   */
  getPerguntasCompraComRespostas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.getPerguntasCompraComResposta),
      attachLatest(this.filialFacade.filial$),
      switchMap(([{ compraId }, filial]) =>
        this.compraApiService.getPerguntasCompraComResposta(filial.id, compraId).pipe(
          mapLeitura({
            next: ({ data }) => CompraActions.getPerguntasCompraComRespostaSuccess({ perguntas: data }),
            error: (error: ApiError) => CompraActions.getPerguntasCompraComRespostaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * The order matters: check, send, show the message, report. If the check fails, the cancellation
   * isn't sent and the error goes straight to `cancelarCompraFailure`. The `tap` has to stand
   * before `mapResponse`, because up to there the stream carries the text for the customer, and
   * afterwards it carries actions.
   */
  cancelarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.cancelarCompra),
      attachLatestOnce(this.filialFacade.filial$),
      concatOnce(
        ([{ compraId }]) => compraId,
        ([{ compraId, compra_status_id, observacao }, filial]) =>
          this.podeCancelar(filial.id, compraId, compra_status_id).pipe(
            switchMap(() =>
              this.compraApiService
                .cancelarCompra(filial.id, compraId, observacao)
                .pipe(conferirEscrita(this.lerCancelada(filial.id, compraId))),
            ),
            tap(({ data }) => this.messageService.openSuccessMessage(data, 2)),
            mapResponse({
              // The status is passed on from the request. A new read would give the one after the
              // cancellation, but `removerCompraEmProcesso$` must know whether the purchase was
              // unpaid before.
              next: () => CompraActions.cancelarCompraSuccess({ compraId, compra_status_id }),
              // Catches errors of the check as well as of the cancellation, since `mapResponse`
              // ends the inner stream. Caught here, an error doesn't stop the outer stream, and
              // later cancellations still work.
              error: (error: ApiError) => CompraActions.cancelarCompraFailure({ compraId, error }),
            }),
          ),
      ),
    ),
  );

  /**
   * Reads `compraEmProcesso` again after the cancellation of an unpaid purchase, and after each failed cancellation. A
   * failed cancellation shows its own message, so no second message follows if this request fails too.
   */
  removerCompraEmProcesso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.cancelarCompraSuccess, CompraActions.cancelarCompraFailure),
      filter((fim) => 'error' in fim || fim.compra_status_id === CompraStatus.EM_PROCESSO_DE_COMPRA),
      map((fim) => CompraEmProcessoActions.getCompraEmProcesso('error' in fim)),
    ),
  );

  /**
   * Describes the repetition to `incluir` by callbacks: how to send it, how to find out what is
   * missing, and which action reports each result.
   */
  repetirCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.repetirCompra),
      this.incluirProdutosService.incluir({
        nome: ({ compraId }) => `compra ${compraId}`,
        enviar: ({ compraId }, filialId, cdId) => this.compraApiService.repetirCompra(filialId, cdId, compraId),
        // Gives `acharDaCompra` both sides to work with: the products that the purchase had, read
        // from the API with `calada` true, and those in `incluidos`.
        faltam: ({ compraId }, filialId, _cdId, incluidos) =>
          this.itensQueFaltamService.acharDaCompra(
            this.compraApiService.getCompra(filialId, compraId, true).pipe(map(({ data }) => data.produtos)),
            incluidos,
          ),
        // Say three of five products went in: `itemAtualizado` has three entries and
        // `itemNaoAtualizados` two, so replacements are offered with `entrouAlgo` true. If all
        // five went in, the second list is empty and success is reported at once. If none did,
        // `entrouAlgo` is false, and success depends on the replacements.
        next: ({ itemAtualizado, itemNaoAtualizados }) =>
          itemNaoAtualizados.length
            ? CompraActions.repetirCompraSubstituirProdutos({
                itemNaoAtualizados,
                entrouAlgo: itemAtualizado.length > 0,
              })
            : CompraActions.repetirCompraSuccess(),
        error: (error) => CompraActions.repetirCompraFailure({ error }),
      }),
    ),
  );

  /**
   * This failure and the next three are handed to `mostrarRecusa`. The other failures in this
   * class have no such effect and are only dispatched.
   */
  getComprasFailure$ = mostrarRecusa(CompraActions.getComprasFailure);
  getTrocaDevolucaoFailure$ = mostrarRecusa(CompraActions.getTrocaDevolucaoFailure);
  cancelarCompraFailure$ = mostrarRecusa(CompraActions.cancelarCompraFailure);
  repetirCompraFailure$ = mostrarRecusa(CompraActions.repetirCompraFailure);

  /**
   * Offers replacements for the missing products of a repeated purchase. Once the customer has finished, reports
   * success if anything was put into the cart.
   */
  repetirCompraSubstituirProdutos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.repetirCompraSubstituirProdutos),
      tap(() => {
        // The cart is read before the offer starts, because some products may already be in it
        // while the customer is still choosing. `repetirCompraSuccess$` reads it again for the
        // replacements.
        this.carrinhoFacade.getCarrinho();
        this.carrinhoItensFacade.getItensCarrinho();
      }),
      switchMap(({ itemNaoAtualizados, entrouAlgo }) =>
        this.substituirProdutoService.substituir(itemNaoAtualizados, entrouAlgo),
      ),
      filter(Boolean),
      map(() => CompraActions.repetirCompraSuccess()),
    ),
  );

  /**
   * Runs directly after `repetirCompra$` if nothing was missing, otherwise after the replacements.
   * `dispatch: false` is essential: the stream emits the same action that it receives, and
   * dispatching it again would never end.
   */
  repetirCompraSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraActions.repetirCompraSuccess),
        tap(() => {
          this.itensAdicionadosService.oferecerFinalizarCompra();
          this.carrinhoFacade.getCarrinho(true);
          this.carrinhoItensFacade.getItensCarrinho();
        }),
      ),
    { dispatch: false },
  );

  /**
   * Only a purchase in `EM_PROCESSO_DE_COMPRA` is checked by `DevolverCompraService`; for other
   * statuses `of(null)` lets the cancellation go ahead. The value is ignored, but there must be
   * one: `cancelarCompra$` sends its request from a `switchMap`, so with `EMPTY` nothing would be
   * sent.
   */
  private podeCancelar(filialId: number, compraId: number, compra_status_id: number): Observable<unknown> {
    return compra_status_id === CompraStatus.EM_PROCESSO_DE_COMPRA
      ? this.devolverCompraService.conferirSePodeDesistir(filialId, compraId)
      : of(null);
  }

  /**
   * Emits the message for the customer if the purchase is cancelled, or if the store has received the request to cancel
   * it. Otherwise completes without a value.
   */
  private lerCancelada(filialId: number, compraId: number): Observable<ApiResponse<string>> {
    // Asks the API and not the state, which may still hold the status from before the
    // cancellation.
    return this.compraApiService.getCompra(filialId, compraId, true).pipe(
      mergeMap(({ data: { compra_status_id, status_cliente } }) => {
        // The text is wrapped in `data`, like the answer to `cancelarCompra`, so the same `tap`
        // can show either.
        if (compra_status_id === CompraStatus.CANCELADA) return of({ data: 'Compra cancelada com sucesso!' });
        // For a cancellation that is only requested, the customer sees the purchase's own status
        // text, not a confirmation. Any other status gives `EMPTY`, so a purchase that is still
        // active isn't reported as cancelled.
        return compra_status_id === CompraStatus.SOLICITACAO_DE_CANCELAMENTO ? of({ data: status_cliente }) : EMPTY;
      }),
    );
  }

  /**
   * `calada` is optional in the type of `pedido`, so action creators with and without it fit. The
   * two type parameters keep the exact actions, so the result is typed as the pair that the caller
   * passed in.
   */
  private listar<Success extends Action, Failure extends Action>(
    pedido: ActionCreator<string, () => Action & { calada?: boolean }>,
    call: (filialId: number, calada?: boolean) => Observable<ApiResponse<Compra[]>>,
    succeeded: (props: { compras: Compra[] }) => Success,
    failed: (props: { error: ApiError }) => Failure,
  ): Observable<Success | Failure> {
    // Each call of `listar` builds its own stream with its own `switchMap`. A new request
    // therefore replaces a running one for the same list, but doesn't cancel the reads of the
    // other lists.
    return this.actions$.pipe(
      ofType(pedido),
      attachLatestOnce(this.filialFacade.filial$, this.bucketsFacade.bucketProduto$, this.bucketsFacade.bucketS3$),
      switchMap(([{ calada }, filial, bucketProduto, bucketS3]) =>
        call(filial.id, calada).pipe(
          mapLeitura({
            // An empty answer is a normal success with an empty `compras`.
            next: ({ data }) =>
              succeeded({ compras: data.map((compra) => this.comImagens(compra, bucketProduto, bucketS3)) }),
            // The failure action must have a field named `error`, because the filter below
            // recognises failures by it. A silent request that fails ends without any action, so
            // callers must not count on an answer to each request.
            error: (error: ApiError) => failed({ error }),
          }),
          filter((lida) => !calada || !('error' in lida)),
        ),
      ),
    );
  }

  /**
   * Completes the URLs of the pictures. If the answer has no `produtos` or `compra_pagamentos`, adds no empty fields,
   * because these would overwrite those in the state.
   */
  private comImagens(compra: Compra, bucketProduto: string | undefined, bucketS3: string | undefined): Compra {
    // `Partial` makes the compiler treat both fields as possibly missing. Spreading `undefined`
    // adds no key, so a purchase without `produtos` comes out without it. An empty array is truthy
    // and stays an empty array, which keeps "no products" apart from "not sent".
    const { produtos, compra_pagamentos }: Partial<Compra> = compra;
    return {
      ...compra,
      ...(produtos && {
        produtos: produtos.map((produto) => this.bucketsService.addBucketProduto(produto, bucketProduto)),
      }),
      ...(compra_pagamentos && {
        compra_pagamentos: compra_pagamentos.map((pagamento) =>
          this.bucketsService.addBucketCompraPagamento(pagamento, bucketS3),
        ),
      }),
    };
  }
}
