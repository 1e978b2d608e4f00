/*
 * Ends a purchase in one of two ways, by payment or by turning it back into a cart, and later
 * finishes a return whose outcome was unclear. Requests run through one exhaustMap, so a second
 * press is dropped until the first request is over and the page has changed. A payment is checked,
 * noted and sent, and if it fails the store is asked what became of it. A return ends with the
 * products that couldn't be had, and the customer is asked about these once the cart and page have
 * settled. The noted return in DevolucaoPedidaService outlives single actions and decides whether
 * a completion is tried again.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  asapScheduler,
  catchError,
  concat,
  defer,
  EMPTY,
  exhaustMap,
  filter,
  finalize,
  ignoreElements,
  map,
  merge,
  type Observable,
  observeOn,
  of,
  startWith,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import {
  type CompraPagamento,
  type FinalizacaoCompra,
  type RespostaFinalizacao,
} from '@app/core/models/finalizacao-compra';
import { MessageService } from '@app/core/overlays/message.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import {
  CompraEmProcessoActions,
  type Devolucao,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { DevolucaoPedidaService } from '@app/state/cart-checkout/compra-em-processo/devolucao-pedida.service';
import { DepoisDaFalhaService } from '@app/state/cart-checkout/compra-em-processo/finalizacao/depois-da-falha.service';
import {
  DevolverComProdutosService,
  NAO_ESTA_ABERTA,
  umaDevolucaoPorVez,
} from '@app/state/cart-checkout/compra-em-processo/finalizacao/devolver-com-produtos.service';
import { NAO_ENVIADA } from '@app/state/cart-checkout/compra-em-processo/recusa-da-compra.effects';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** A purchase is paid, or turned back into a cart. */
@Injectable()
export class FinalizacaoEffects {
  /**
   * The effects below are built while the fields are being initialised and read this stream at
   * once, so it has to stay above them.
   */
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraWSService = inject(CompraWSService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly depoisDaFalha = inject(DepoisDaFalhaService);
  private readonly devolucaoPedidaService = inject(DevolucaoPedidaService);
  private readonly devolverComProdutosService = inject(DevolverComProdutosService);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly recusaService = inject(RecusaService);
  private readonly modalService = inject(ModalService);
  private readonly messageService = inject(MessageService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);

  /**
   * Signals rather than streams, because podeCompletar needs their value at the moment it is
   * called.
   */
  private readonly encerrando = inject(Store).selectSignal(compraEmProcessoSelectors.isEncerrando());
  private readonly criando = inject(Store).selectSignal(compraEmProcessoSelectors.isCriando());
  private readonly fimDaNavegacao$ = injectFimDaNavegacao();
  /** Ends once the page has changed, if it is about to: until then its buttons can still be pressed. */
  private readonly paginaMudou$ = defer(() =>
    this.router.currentNavigation() ? this.fimDaNavegacao$.pipe(take(1), ignoreElements()) : EMPTY,
  );

  /** The payment page is left, sooner or later: its purchase is no more. */
  private readonly saiuDoPagamento$ = defer(() =>
    this.router.url.startsWith('/pagamento')
      ? this.fimDaNavegacao$.pipe(
          filter(() => !this.router.url.startsWith('/pagamento')),
          take(1),
          ignoreElements(),
        )
      : this.paginaMudou$,
  );

  /** What the cart lacks is known, and is about to be asked about. */
  private perguntaPendente = false;

  /**
   * Gives true for a move that succeeded and false for one that carries an `error`.
   * substituirProdutos$ waits for a fresh cart only after true; after false it goes on at once, or
   * the question would hang on a reading that may not come.
   */
  private readonly lojaMudou$ = this.actions$.pipe(
    ofType(CentroDistribuicaoActions.migrarCdSuccess, CentroDistribuicaoActions.migrarCdFailure),
    map((fim) => !('error' in fim)),
  );

  /** An answer that comes later than its end, heard of by another road, would do all that once more. */
  private readonly compraAcabou$ = this.actions$.pipe(
    ofType(CompraEmProcessoActions.resetCompraEmProcesso),
    observeOn(asapScheduler), // the answer itself may have led to it
  );

  /** One of the two at a time, and once: a purchase is paid, or it becomes a cart again. */
  encerrarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompra, CompraEmProcessoActions.recriarCarrinhoContinuarComprando),
      exhaustMap((pedido) =>
        concat(
          pedido.type === CompraEmProcessoActions.finalizarCompra.type
            ? this.finalizar(pedido.filialId, pedido.payload).pipe(takeUntil(this.compraAcabou$))
            : this.recriarCarrinho(pedido),
          this.paginaMudou$,
        ),
      ),
    ),
  );

  /** The store may give one back after its failure was told, or the network was gone before its cart had all of it. */
  completarDepois$ = createEffect(() =>
    merge(this.actions$.pipe(ofType(CompraEmProcessoActions.getCompraEmProcessoEmpty)), deVolta$).pipe(
      startWith(null), // or from before the app was loaded anew
      observeOn(asapScheduler), // what has just read it may have been giving it up
      filter(() => this.devolucaoPedidaService.pedida() !== null && this.podeCompletar()),
      exhaustMap(() =>
        defer(() => this.devolverComProdutosService.devolvidaDepois()).pipe(
          switchMap((compra) => concat(this.paginaMudou$, of(compra))),
          filter(() => this.podeCompletar()),
          switchMap((compra) =>
            this.devolverComProdutosService.completar(compra).pipe(
              tap(() => {
                // Whoever still looks at the payment page sees a purchase that has become a cart,
                // so they are told. This runs after completar has given its list, an empty one
                // too, and before the success action goes out.
                if (this.router.url.startsWith('/pagamento')) this.messageService.openErrorMessage(NAO_ESTA_ABERTA, 5);
              }),
              map((faltam) => CompraEmProcessoActions.continuarComprandoSuccess({ ...compra, faltam })),
              catchError((error: ApiError) => of(CompraEmProcessoActions.continuarComprandoFailure({ error }))),
              startWith(CompraEmProcessoActions.continuarComprando(compra)),
            ),
          ),
          umaDevolucaoPorVez(),
        ),
      ),
    ),
  );

  /**
   * Sooner the way to the next page would drop the question, or another that the cart's reading leads to. Whoever loads the
   * app anew before is asked then.
   */
  substituirProdutos$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.continuarComprandoSuccess),
        filter(({ faltam }) => faltam.length > 0),
        switchMap(({ faltam, mudaDeLoja }) => {
          // Keeps podeCompletar false, so completarDepois$ doesn't start the same completion again
          // while the question waits. If another success arrives, switchMap first drops the old
          // wait, whose finalize clears the flag, and then this line sets it anew. The flag is
          // still set when the list reaches the tap below, because finalize runs only after that.
          this.perguntaPendente = true;
          return (mudaDeLoja ? this.lojaMudou$ : of(true)).pipe(
            // Nothing reads a cart that has stayed.
            switchMap((mudou) => (mudou ? this.actions$.pipe(ofType(CarrinhoActions.getCarrinhoSuccess)) : of(null))),
            take(1),
            switchMap(() => concat(this.saiuDoPagamento$, of(faltam))),
            finalize(() => (this.perguntaPendente = false)),
          );
        }),
        tap((faltam) => {
          // completar keeps the note when something is lacking, so that a reload before this point
          // can find it and lead to the question again. From here on the note would make
          // completarDepois$ ask a second time.
          this.devolucaoPedidaService.esquecer();
          this.substituirProdutoService.openSubstituirProdutos(faltam);
        }),
      ),
    { dispatch: false },
  );

  /** Refused payments count: beyond a limit the customer pays on delivery. */
  setTentativaPagamentoPre$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompraFailure),
      filter(({ compra_pagamentos }) => compra_pagamentos?.some(({ online }) => online) ?? false),
      attachLatestOnce(this.parametrosFacade.tentativasRealizadas$),
      map(([, tentativas]) => ParametrosActions.setTentativasRealizadas({ tentativas: Number(tentativas ?? 0) + 1 })),
    ),
  );

  /**
   * A failed payment's action comes only after conferir has asked the store, except with status
   * 401, so the modal stays open during that check. Payments that were never sent end in the same
   * failure action and close it too.
   */
  fecharModalCaptcha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess, CompraEmProcessoActions.finalizarCompraFailure),
        tap(() => void this.modalService.clearModal()),
      ),
    { dispatch: false },
  );

  /**
   * Reacts to a success only: a refused payment leaves the setting alone here, for the next try.
   */
  resetPermiteSelecaoManual$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompraSuccess),
      map(() => FormaPagamentosActions.resetPermiteSelecaoManual()),
    ),
  );

  /** On the way from the cart to the payment: nobody is torn away from anything else. */
  private podeCompletar(): boolean {
    // The first two names match as prefixes, the other three only as the whole path, with or
    // without a query. So `/pagamento/12` and `/carrinho?a=1` pass, while `/loja/12` doesn't.
    const isAntesDaCompra = /^\/(pagamento|entrega-retirada|(carrinho|resumo-compra|loja)(\?|$))/.test(this.router.url);
    // completarDepois$ asks this twice, before and after the request to the store, since each of
    // these can change while the answer is on its way.
    const isOcupado =
      this.selecaoCdFacade.origem() !== null || this.perguntaPendente || this.encerrando() || this.criando();
    // During a navigation the URL may still be that of the page being left, so the test above
    // would judge the wrong page.
    return isAntesDaCompra && !isOcupado && !document.hidden && !this.router.currentNavigation();
  }

  /** Another window, a wallet or another device may have been quicker: what is sent now would be paid twice. */
  private finalizar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    // Payment goes out only if the outcome is 'nenhum' and no code is open. With 'nenhum' and an
    // open code, continuar puts the purchase as just read into the state and then reports
    // NAO_ENVIADA; with 'paga' it reports the purchase as paid, without a failure.
    return this.codigoDaCarteiraService.antesDeEncerrar(filialId, payload.id).pipe(
      switchMap((desfecho) =>
        desfecho.fim === 'nenhum' && !desfecho.codigoAberto
          ? this.pagar(filialId, payload)
          : this.depoisDaFalha.continuar(
              payload.id,
              desfecho,
              CompraEmProcessoActions.finalizarCompraFailure({ error: NAO_ENVIADA }),
            ),
      ),
      catchError((error: ApiError) => {
        // pagar turns a failed write into an action by itself, so what ends here is a failure of
        // the check before it. Nothing was sent, hence no conferir. Caught inside the exhaustMap,
        // the error leaves the effect alive for the next press.
        this.recusaService.mostrar(error);
        return of(CompraEmProcessoActions.finalizarCompraFailure({ error }));
      }),
    );
  }

  /**
   * Notes the payment, sends it, updates the note by the answer and has a failure checked with the
   * store. The callback given to conferir counts an open code as done: if the answer was missing
   * but the purchase now has such a code, no error is shown.
   */
  private pagar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    const anotar = (prazo: number) =>
      this.conferirCompraService.anotarPagamento({ filialId, compraId: payload.id, prazo });
    // Has to come before the request, so that the note exists even if no answer ever arrives. One
    // online payment among several is enough for a deadline; with none online it is 0.
    anotar(payload.compra_pagamentos.some(({ online }) => online) ? Date.now() + SILENCE_OF_A_WRITE : 0);
    return this.compraWSService.finalizarCompra(filialId, payload).pipe(
      map((resposta) => this.finalizada(resposta, payload.compra_pagamentos)),
      catchError((error: ApiError) => of(CompraEmProcessoActions.finalizarCompraFailure({ error }))),
      tap((fim) => {
        // A definite answer takes the deadline away: an order with `efetuar_pagamento` set, or an
        // error that isIncerta doesn't count as a missing answer. Otherwise the first note stands.
        // It happens before conferir starts.
        if ('pedido' in fim ? fim.pedido.efetuar_pagamento : !isIncerta(fim.error)) anotar(0);
      }),
      switchMap((fim) =>
        'pedido' in fim
          ? of(fim)
          : this.depoisDaFalha.conferir(filialId, payload.id, fim, (compra) =>
              temCodigoAberto(compra, this.relogio.agora()),
            ),
      ),
    );
  }

  /**
   * An empty list from devolver is truthy and means success with nothing lacking. Null means
   * somebody else gave the purchase up: that is a failure followed by a new reading, unless the
   * customer is changing stores, where it counts as success with an empty list so that the change
   * can go on.
   */
  private recriarCarrinho({ compraId, mudaDeLoja }: Devolucao): Observable<Action> {
    // Without this the stream would stay open and block the exhaustMap, and a later change of
    // place would start the return again.
    return this.compraProviderFacade.lugar$.pipe(
      take(1),
      switchMap((lugar) => {
        // Of the action only these two values are used; `filialId` and `cdId` come from the
        // current place.
        const compra = { compraId, mudaDeLoja, ...lugar };
        return this.devolverComProdutosService.devolver(compra).pipe(
          switchMap((faltam) =>
            faltam || mudaDeLoja
              ? [CompraEmProcessoActions.continuarComprandoSuccess({ ...compra, faltam: faltam ?? [] })]
              : [
                  CompraEmProcessoActions.continuarComprandoFailure({ error: NAO_ENVIADA }),
                  CompraEmProcessoActions.getCompraEmProcesso(true),
                ],
          ),
          catchError((error: ApiError) =>
            this.depoisDaFalha.conferir(
              lugar.filialId,
              compraId,
              CompraEmProcessoActions.continuarComprandoFailure({ error }),
            ),
          ),
          startWith(CompraEmProcessoActions.continuarComprando(compra)),
        );
      }),
    );
  }

  /**
   * An answer that arrives may still be a refusal: an `error`, even beside a `pedido`, or no
   * `pedido` at all.
   */
  private finalizada(resposta: RespostaFinalizacao, compra_pagamentos: CompraPagamento[]) {
    const { error, message, pedido, current_date } = resposta;
    if (!error && pedido) return CompraEmProcessoActions.finalizarCompraSuccess({ pedido, current_date });
    // The message wins over the code: `{ error: 'E1', message: 'Recusado' }` gives 'Recusado', and
    // an empty message gives 'E1'.
    const recusa: ApiError = { status: 400, error: { error: message || error } };
    // Only this failure carries the payments, and setTentativaPagamentoPre$ counts by them. A
    // missing answer or a payment never sent has none, so it doesn't use up a try.
    return CompraEmProcessoActions.finalizarCompraFailure({ error: recusa, compra_pagamentos });
  }
}
