import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom, mapResponse } from '@ngrx/operators';
import { type Action } from '@ngrx/store';
import {
  catchError,
  concat,
  defer,
  EMPTY,
  exhaustMap,
  filter,
  first,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  startWith,
  switchMap,
  takeUntil,
  tap,
  throttleTime,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import {
  type CompraPagamento,
  type FinalizacaoCompra,
  type RespostaFinalizacao,
} from '@app/core/models/finalizacao-compra';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ConferenciaService } from '@app/state/cart-checkout/carrinho/conferencia.service';
import { CarrinhoRepetidoService } from '@app/state/cart-checkout/compra-em-processo/carrinho-repetido.service';
import { pagamentoDaCarteira, temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import {
  type CompraDoCd,
  CompraEmProcessoActions,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { isFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Between two looks at the purchase while its code is in front. */
const INTERVALO = 10_000;

type Falhou = Action & { error: ApiError };
type Pedido = NonNullable<RespostaFinalizacao['pedido']>;

/** How a purchase ends: paid, or turned back into a cart. */
@Injectable()
export class FinalizacaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraWSService = inject(CompraWSService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly carrinhoRepetidoService = inject(CarrinhoRepetidoService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly conferenciaService = inject(ConferenciaService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);
  private readonly modalService = inject(ModalService);

  private readonly carrinhoId$ = this.carrinhoFacade.carrinho$.pipe(
    map(({ carrinho_id }) => carrinho_id),
    startWith(undefined),
  );

  /** Ends once the page has changed, if it is about to: until then its buttons can still be pressed. */
  private readonly paginaMudou$ = defer(() =>
    this.router.currentNavigation() ? this.router.events.pipe(first(isFimDaNavegacao, null), ignoreElements()) : EMPTY,
  );

  /** One of the two at a time, and once: a purchase is paid, or it becomes a cart again. */
  encerrarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompra, CompraEmProcessoActions.recriarCarrinhoContinuarComprando),
      exhaustMap((pedido) =>
        concat(
          pedido.type === CompraEmProcessoActions.finalizarCompra.type
            ? this.finalizar(pedido.filialId, pedido.payload)
            : this.recriarCarrinho(pedido),
          this.paginaMudou$,
        ),
      ),
    ),
  );

  continuarComprandoSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.continuarComprandoSuccess),
        tap(() => {
          this.compraEmProcessoFacade.getTaxaServico();
          this.carrinhoFacade.getCarrinho();
          this.carrinhoItensFacade.getItensCarrinho();
          void this.router.navigateByUrl(this.layoutUtilsService.isDesktop() ? 'loja' : 'resumo-compra');
        }),
      ),
    { dispatch: false },
  );

  redirectFinalizarCompra$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess),
        tap(({ pedido, current_date }) => {
          this.relogio.acertar(current_date);
          this.carrinhoFacade.getCarrinho();
          if (pedido.efetuar_pagamento) void this.router.navigateByUrl('pagamento/carteira-digital');
          else if (terminou(pedido)) this.redirecionarParaResumo(pedido.id);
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

  fecharModalCaptcha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess, CompraEmProcessoActions.finalizarCompraFailure),
        tap(() => void this.modalService.clearModal()),
      ),
    { dispatch: false },
  );

  /** The wallet page asks again and again: what is still asked once the payment is known must not end another purchase. */
  verificarPagamentoDigital$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.verificarPagamentoDigital),
      concatLatestFrom(() => this.compraEmProcessoFacade.compraEmProcesso$),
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
              this.mostrarErro(error);
              return CompraEmProcessoActions.verificarPagamentoDigitalFailure({ error });
            },
          }),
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

  /** The wallet only says that it waits: another device may have cancelled the code, or the purchase. */
  conferirCodigo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.verificarPagamentoDigital),
      throttleTime(INTERVALO),
      exhaustMap(({ filialId, compraId, compraPagamentoId }) =>
        this.conferirCompraService.aberta(filialId).pipe(
          filter((aberta) => aberta?.id !== compraId || pagamentoDaCarteira(aberta)?.id !== compraPagamentoId),
          map(() => CompraEmProcessoActions.getCompraEmProcesso(true)),
          catchError(() => EMPTY),
        ),
      ),
    ),
  );

  pagamentoDigitalEfetuado$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.pagamentoDigitalEfetuado),
        tap(({ compraId }) => this.redirecionarParaResumo(compraId)),
      ),
    { dispatch: false },
  );

  cancelarPagamentoDigital$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.cancelarPagamentoDigital),
      exhaustMap(({ filialId, compraId, compraPagamentoId }) =>
        this.compraWSService.cancelarPagamentoDigital(filialId, compraId, compraPagamentoId).pipe(
          map(({ message }) => CompraEmProcessoActions.cancelarPagamentoDigitalSuccess({ message })),
          catchError((error: ApiError) => {
            if (!isIncerta(error)) this.mostrarErro(error);
            const falhou = CompraEmProcessoActions.cancelarPagamentoDigitalFailure({ error });
            return this.conferir(filialId, compraId, falhou, (compra) => !pagamentoDaCarteira(compra));
          }),
          // With the good news the customer may have gone on.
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

  /** The purchase has ended here. Whoever needs to know what comes next asks the store. */
  encerrarCompraEmProcesso$ = createEffect(
    () =>
      merge(
        this.actions$.pipe(ofType(CompraEmProcessoActions.continuarComprandoSuccess)),
        this.actions$.pipe(
          ofType(CompraEmProcessoActions.finalizarCompraSuccess),
          filter(({ pedido }) => terminou(pedido)),
        ),
        this.actions$.pipe(
          ofType(CompraEmProcessoActions.verificarPagamentoDigitalSuccess),
          filter(({ success }) => success),
        ),
      ).pipe(tap(() => this.compraEmProcessoFacade.resetCompraEmProcesso())),
    { dispatch: false },
  );

  /** What was chosen for a purchase ends with it, by whichever road it went. */
  esquecerEscolhas$ = createEffect(
    () =>
      this.compraEmProcessoFacade.compraEncerrada$.pipe(
        tap(() => {
          this.cupomFacade.resetCupons();
          this.descontoFacade.resetDescontos();
          this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
          this.tipoEntregaFacade.resetTiposEntregaSelecionada();
          this.fidelidadeFacade.resetDescontosFidelidadeCompra();
          this.perguntasFacade.limparRespostas();
        }),
      ),
    { dispatch: false },
  );

  /** The history couldn't cancel an open purchase, or didn't hear that it has: only the store knows. */
  conferirCancelamento$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraActions.cancelarCompraFailure),
      concatLatestFrom(() => this.compraProviderFacade.compraEmProcesso$),
      filter(([, compra]) => compra !== null),
      tap(() => this.compraEmProcessoFacade.getCompraEmProcesso(true)),
      map(([, compra]) => CompraActions.getCompra({ compraId: compra?.id ?? 0 })),
    ),
  );

  resetPermiteSelecaoManual$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess),
        tap(() => this.formaPagamentosFacade.resetPermiteSelecaoManual()),
      ),
    { dispatch: false },
  );

  /** Another window, a wallet or another device may have been quicker: what is sent now would be paid twice. */
  private finalizar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    return this.conferirCompraService.antesDeEncerrar(filialId, payload.id).pipe(
      switchMap((desfecho) =>
        desfecho.fim === 'nenhum' && !desfecho.codigoAberto
          ? this.pagar(filialId, payload)
          : concluir(payload.id, desfecho, CompraEmProcessoActions.finalizarCompraFailure({ error: NAO_ENVIADA })),
      ),
      catchError((error: ApiError) => {
        this.dizerSemResposta(error);
        return of(CompraEmProcessoActions.finalizarCompraFailure({ error }));
      }),
    );
  }

  private pagar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    this.conferirCompraService.anotarPagamento([filialId, payload.id]);
    return this.compraWSService.finalizarCompra(filialId, payload).pipe(
      map((resposta) => this.finalizada(resposta, payload.compra_pagamentos)),
      catchError((error: ApiError) => of(CompraEmProcessoActions.finalizarCompraFailure({ error }))),
      switchMap((fim) =>
        'pedido' in fim
          ? of(fim)
          : this.conferir(filialId, payload.id, fim, (compra) => temCodigoAberto(compra, this.relogio.agora())),
      ),
    );
  }

  /**
   * After a failed write only the store knows what has become of the purchase. The customer is told of a missing answer
   * if nothing was done; `feito` tells by a purchase that still waits for its payment.
   */
  private conferir(
    filialId: number,
    compraId: number,
    falhou: Falhou,
    feito: (compra: CompraEmProcesso | null) => boolean = () => false,
  ): Observable<Action> {
    const { error } = falhou;
    if (error.status === 401) return of(falhou);
    return this.conferirCompraService.desfecho(filialId, compraId).pipe(
      tap(({ fim, aberta }) => {
        if (fim === 'nenhum' && !feito(aberta)) this.dizerSemResposta(error);
      }),
      switchMap((desfecho) => concluir(compraId, desfecho, falhou)),
      catchError(() => {
        this.dizerSemResposta(error);
        return of(falhou);
      }),
    );
  }

  /** The purchase may have taken the cart along: then its products are put into a new one first. */
  private recriarCarrinho({ compraId }: CompraDoCd): Observable<Action> {
    return this.carrinhoFacade.qtdItensConhecida$.pipe(
      concatLatestFrom(() => [
        this.compraProviderFacade.lugar$,
        this.carrinhoId$,
        this.compraProviderFacade.compraEmProcesso$,
      ]),
      switchMap(([, { filialId, cdId }, carrinhoId, emProcesso]) => {
        const compra = { compraId, filialId, cdId };
        const repetir$ = this.conferenciaService
          .incluir(filialId, cdId, this.compraApiService.repetirCompra(filialId, cdId, compraId))
          .pipe(
            tap(({ data: { carrinho } }) => {
              if (!carrinho) return;
              this.carrinhoFacade.setCarrinho(carrinho);
              this.carrinhoRepetidoService.anotar(compraId, carrinho.carrinho_id, !carrinhoId);
            }),
          );
        // The cart held may have become the purchase, which turns into it again, notes and all. Or the store has another, of
        // a visitor who has logged in since.
        const repetirNoOutro$ = this.carrinhoService.getItensCarrinho(filialId, cdId).pipe(
          map(({ data }) => {
            const isNoOutro = ({ produto_id, quantidade }: ProdutoCompra) =>
              data.some((item) => item.produto_id === produto_id && item.quantidade >= quantidade);
            return !data.length || emProcesso?.produtos.every((um) => um.brinde || isNoOutro(um));
          }),
          switchMap((nadaFalta) => (nadaFalta ? of(null) : repetir$)),
        );
        const isRepetida = carrinhoId && this.carrinhoRepetidoService.isRepetida(compraId, carrinhoId);
        const preparar$ = carrinhoId ? repetirNoOutro$ : repetir$;
        return this.conferirCompraService.devolver(filialId, compraId, isRepetida ? of(null) : preparar$).pipe(
          map((devolvida) =>
            devolvida
              ? CompraEmProcessoActions.continuarComprandoSuccess(compra)
              : CompraEmProcessoActions.getCompraEmProcesso(true),
          ),
          catchError((error: ApiError) =>
            this.conferir(filialId, compraId, CompraEmProcessoActions.continuarComprandoFailure({ error })),
          ),
          startWith(CompraEmProcessoActions.continuarComprando(compra)),
        );
      }),
      catchError((error: ApiError) => of(CompraEmProcessoActions.continuarComprandoFailure({ error }))),
    );
  }

  private finalizada(resposta: RespostaFinalizacao, compra_pagamentos: CompraPagamento[]) {
    const { error, message, pedido, current_date } = resposta;
    if (!error && pedido) return CompraEmProcessoActions.finalizarCompraSuccess({ pedido, current_date });
    const recusa: ApiError = { status: 400, error: { error: message } };
    this.messageService.openErrorMessage(textoDaFalha(recusa), 2);
    return CompraEmProcessoActions.finalizarCompraFailure({ error: recusa, compra_pagamentos });
  }

  /** The good news, and nothing over it: what was still asked about the payment is settled. */
  private redirecionarParaResumo(compraId: number): void {
    this.dialogService.clearAll();
    this.carrinhoRepetidoService.compraPaga(compraId);
    this.carrinhoFacade.resetCarrinho();
    this.carrinhoItensFacade.resetItensCarrinho();
    // Until that page is there, the customer who loads the app anew hasn't heard.
    void this.router.navigateByUrl(`compra-finalizada/${compraId}`).then((chegou) => {
      if (chegou) this.conferirCompraService.anotarPagamento(null);
    });
  }

  private pagamentoEfetuado(compraId: number) {
    return this.actions$.pipe(
      ofType(CompraEmProcessoActions.pagamentoDigitalEfetuado),
      filter((efetuado) => efetuado.compraId === compraId),
    );
  }

  /** The request layer has left it to whoever looks after the request. */
  private dizerSemResposta(error: ApiError): void {
    if (isIncerta(error)) this.messageService.openErrorMessage(textoDaFalha(error), 2);
  }

  private mostrarErro(error: ApiError): void {
    const mensagem = mensagemDoServidor(error);
    if (mensagem) this.messageService.openErrorMessage(mensagem, 2);
  }
}

/** What the purchase has become leads on: paid, or what is open now. */
const concluir = (compraId: number, { aberta, fim, compra_status_id = 0 }: Desfecho, falhou: Falhou): Action[] => {
  if (fim === 'paga') {
    const pedido = { id: compraId, efetuar_pagamento: false, compra_status_id };
    return [CompraEmProcessoActions.finalizarCompraSuccess({ pedido })];
  }
  const lida = aberta
    ? CompraEmProcessoActions.getCompraEmProcessoSuccess({ compra: aberta })
    : CompraEmProcessoActions.getCompraEmProcessoEmpty();
  return [lida, falhou];
};

/** The store wasn't asked to take the payment. */
const NAO_ENVIADA: ApiError = { status: 200, error: null };

const terminou = ({ efetuar_pagamento, compra_status_id }: Pedido) =>
  !efetuar_pagamento && compra_status_id !== CompraStatus.EM_PROCESSO_DE_COMPRA;
