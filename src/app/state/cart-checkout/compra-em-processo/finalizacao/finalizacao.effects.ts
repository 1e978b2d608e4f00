import { inject, Injectable } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, Router } from '@angular/router';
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
} from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ApiError } from '@app/core/models/api';
import {
  type CompraPagamento,
  type FinalizacaoCompra,
  type RespostaFinalizacao,
} from '@app/core/models/finalizacao-compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { MessageService } from '@app/core/overlays/message.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import {
  type CompraDoCd,
  CompraEmProcessoActions,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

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
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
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
            : this.recriarCarrinho(pedido.compraId),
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
        tap(({ pedido }) => {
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
          mapResponse({
            next: ({ message }) => CompraEmProcessoActions.cancelarPagamentoDigitalSuccess({ message }),
            error: (error: ApiError) => {
              this.mostrarErro(error);
              return CompraEmProcessoActions.cancelarPagamentoDigitalFailure({ error });
            },
          }),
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

  resetarStatesCompra$ = createEffect(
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
      ).pipe(
        tap(() => {
          this.compraEmProcessoFacade.resetCompraEmProcesso();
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

  resetPermiteSelecaoManual$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess),
        tap(() => this.formaPagamentosFacade.resetPermiteSelecaoManual()),
      ),
    { dispatch: false },
  );

  private finalizar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    return this.compraWSService.finalizarCompra(filialId, payload).pipe(
      map((resposta) => this.finalizada(resposta, payload.compra_pagamentos)),
      catchError((error: ApiError) => of(CompraEmProcessoActions.finalizarCompraFailure({ error }))),
      switchMap((fim) => ('pedido' in fim ? of(fim) : this.conferir(filialId, payload.id, fim))),
    );
  }

  /** The purchase may be paid although no answer, or a refusal of the second attempt, says so: only its status tells. */
  private conferir(
    filialId: number,
    compraId: number,
    falhou: ReturnType<typeof CompraEmProcessoActions.finalizarCompraFailure>,
  ): Observable<Action> {
    if (falhou.error.status === 401) return of(falhou);
    return this.compraApiService.getCompra(filialId, compraId).pipe(
      map(({ data: { compra_status_id, compra_pagamentos } }) => {
        // A wallet's payment whose code the customer hasn't seen yet.
        const efetuar_pagamento =
          falhou.error.status === 0 &&
          compra_status_id === CompraStatus.EM_PROCESSO_DE_COMPRA &&
          compra_pagamentos.some(({ carteira_digital }) => carteira_digital);
        if (!efetuar_pagamento && (!compra_status_id || NAO_PAGA.includes(compra_status_id))) return falhou;
        const pedido = { id: compraId, efetuar_pagamento, compra_status_id };
        return CompraEmProcessoActions.finalizarCompraSuccess({ pedido, recebida: Date.now() });
      }),
      catchError(() => of(falhou)),
    );
  }

  /** The purchase may have taken the cart along: then its products are put into a new one first. */
  private recriarCarrinho(compraId: number): Observable<Action> {
    return this.carrinhoFacade.qtdItensConhecida$.pipe(
      concatLatestFrom(() => [this.cdFacade.filialECdSelecionado$, this.carrinhoId$]),
      switchMap(([, [filial, cd], carrinhoId]) => {
        const continuar$ = this.continuarComprando({ compraId, filialId: filial.id, cdId: cd.id });
        if (carrinhoId) return continuar$;
        return this.compraApiService.repetirCompra(filial.id, cd.id, compraId).pipe(
          tap(({ data: { carrinho } }) => {
            if (carrinho) this.carrinhoFacade.setCarrinho(carrinho);
          }),
          switchMap(() => continuar$),
        );
      }),
      catchError((error: ApiError) => of(CompraEmProcessoActions.continuarComprandoFailure({ error }))),
    );
  }

  private continuarComprando(compra: CompraDoCd): Observable<Action> {
    return this.compraApiService.continuarComprando(compra.filialId, compra.compraId).pipe(
      mapResponse({
        next: () => CompraEmProcessoActions.continuarComprandoSuccess(compra),
        error: (error: ApiError) => CompraEmProcessoActions.continuarComprandoFailure({ error }),
      }),
      startWith(CompraEmProcessoActions.continuarComprando(compra)),
    );
  }

  private finalizada(resposta: RespostaFinalizacao, compra_pagamentos: CompraPagamento[]) {
    const { error, message, pedido, current_date } = resposta;
    if (error) {
      if (message) this.messageService.openErrorMessage(message, 2);
      return CompraEmProcessoActions.finalizarCompraFailure({
        error: { status: 400, error: { error: message } },
        compra_pagamentos,
      });
    }
    return pedido
      ? CompraEmProcessoActions.finalizarCompraSuccess({ pedido, current_date, recebida: Date.now() })
      : CompraEmProcessoActions.finalizarCompraFailure({ error: { status: 200, error: resposta } });
  }

  private redirecionarParaResumo(compraId: number): void {
    this.carrinhoFacade.resetCarrinho();
    this.carrinhoItensFacade.resetItensCarrinho();
    void this.router.navigateByUrl(`compra-finalizada/${compraId}`);
  }

  private pagamentoEfetuado(compraId: number) {
    return this.actions$.pipe(
      ofType(CompraEmProcessoActions.pagamentoDigitalEfetuado),
      filter((efetuado) => efetuado.compraId === compraId),
    );
  }

  private mostrarErro(error: ApiError): void {
    const mensagem = mensagemDoServidor(error);
    if (mensagem) this.messageService.openErrorMessage(mensagem, 2);
  }
}

const FIM_DA_NAVEGACAO = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];
const isFimDaNavegacao = (event: unknown) => FIM_DA_NAVEGACAO.some((fim) => event instanceof fim);

const NAO_PAGA: number[] = [CompraStatus.EM_PROCESSO_DE_COMPRA, CompraStatus.CANCELADA];

const terminou = ({ efetuar_pagamento, compra_status_id }: Pedido) =>
  !efetuar_pagamento && compra_status_id !== CompraStatus.EM_PROCESSO_DE_COMPRA;
