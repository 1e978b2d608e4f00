import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import {
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  merge,
  type Observable,
  startWith,
  switchMap,
  tap,
  withLatestFrom,
} from 'rxjs';
import { injectChegar } from '@app/core/device/chegar';
import { deVolta$ } from '@app/core/device/de-volta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type RespostaFinalizacao } from '@app/core/models/finalizacao-compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CarrinhoRepetidoService } from '@app/state/cart-checkout/compra-em-processo/carrinho-repetido.service';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { DevolucaoPedidaService } from '@app/state/cart-checkout/compra-em-processo/devolucao-pedida.service';
import { jaPaga } from '@app/state/cart-checkout/compra-em-processo/ja-paga';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

type Pedido = NonNullable<RespostaFinalizacao['pedido']>;

/** What comes after a purchase that was paid, or that has become a cart again. */
@Injectable()
export class FimDaCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly carrinhoRepetidoService = inject(CarrinhoRepetidoService);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly dialogService = inject(DialogService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly devolucaoPedidaService = inject(DevolucaoPedidaService);
  private readonly chegar = injectChegar();

  private readonly pedidaEm$ = this.actions$.pipe(
    ofType(CompraEmProcessoActions.recriarCarrinhoContinuarComprando),
    map(({ mudaDeLoja }) => (mudaDeLoja ? '' : this.router.url)),
    startWith(''),
  );

  /** Whoever has left since stays where they are. */
  continuarComprandoSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.continuarComprandoSuccess),
        withLatestFrom(this.pedidaEm$),
        tap(([, pedidaEm]) => {
          this.compraEmProcessoFacade.getTaxaServico();
          this.carrinhoFacade.getCarrinho();
          this.carrinhoItensFacade.getItensCarrinho();
          if (this.router.url !== pedidaEm) return;
          void this.router.navigateByUrl(this.layoutUtilsService.isDesktop() ? 'loja' : 'resumo-compra');
        }),
      ),
    { dispatch: false },
  );

  redirectFinalizarCompra$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess),
        switchMap(({ pedido, current_date }) => {
          this.relogio.acertar(current_date);
          this.carrinhoFacade.getCarrinho();
          if (pedido.efetuar_pagamento) void this.router.navigateByUrl('pagamento/carteira-digital');
          return terminou(pedido) ? this.redirecionarParaResumo(pedido.id) : EMPTY;
        }),
      ),
    { dispatch: false },
  );

  /** The store may have taken the payment, though its answer is late or lost, or nobody was there to hear it. */
  seguirPagamento$ = createEffect(() =>
    deVolta$.pipe(
      filter(() => this.podeContar()),
      exhaustMap(() => this.conferirCompraService.pagaSemAviso()),
      filter((id) => id !== null),
      filter(() => this.podeContar()),
      // Where that page can't be opened, each attempt would lead to the next.
      distinctUntilChanged(Object.is, () => this.router.lastSuccessfulNavigation()),
      map((id) => jaPaga(id)),
    ),
  );

  pagamentoDigitalEfetuado$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.pagamentoDigitalEfetuado),
        switchMap(({ compraId }) => this.redirecionarParaResumo(compraId)),
      ),
    { dispatch: false },
  );

  /** The purchase has ended here. Whoever needs to know what comes next asks the store. */
  encerrarCompraEmProcesso$ = createEffect(() =>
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
    ).pipe(map(() => CompraEmProcessoActions.resetCompraEmProcesso())),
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

  /** What a purchase that was given up leaves to do ends with its cart. */
  esquecerDevolucao$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          CompraEmProcessoActions.criarCompraSuccess,
          CarrinhoActions.removeCarrinho,
          CentroDistribuicaoActions.migrarCdSuccess,
        ),
        // Whoever enters an autonomous store gives up cart and purchase.
        filter((acao) => !('cd' in acao) || acao.cd.loja_autonoma),
        tap(() => this.devolucaoPedidaService.esquecer()),
      ),
    { dispatch: false },
  );

  /** What the customer sees in the cart may be taken out. */
  anotarMostrados$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.getItensCarrinhoSuccess),
        tap(({ itens }) => this.devolucaoPedidaService.anotarMostrados(itens)),
      ),
    { dispatch: false },
  );

  /** A hidden tab would tell nobody; and whoever is led away from the choice of a store loses what waits for it. */
  private podeContar(): boolean {
    return (
      !document.hidden &&
      !this.router.currentNavigation() &&
      !/^\/(pagamento\/carteira-digital|compra-finalizada)/.test(this.router.url) &&
      this.selecaoCdFacade.origem() === null
    );
  }

  /**
   * The good news, and nothing over it: what was still asked about the payment is settled. Whoever leaves that page before
   * it could be seen is led there again, by `seguirPagamento$`.
   */
  private redirecionarParaResumo(compraId: number): Observable<unknown> {
    this.dialogService.clearAll();
    this.carrinhoRepetidoService.compraPaga(compraId);
    this.carrinhoFacade.resetCarrinho();
    this.carrinhoItensFacade.resetItensCarrinho();
    return this.chegar(`compra-finalizada/${compraId}`);
  }
}

const terminou = ({ efetuar_pagamento, compra_status_id }: Pedido) =>
  !efetuar_pagamento && compra_status_id !== CompraStatus.EM_PROCESSO_DE_COMPRA;
