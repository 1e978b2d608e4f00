import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { distinctUntilChanged, EMPTY, exhaustMap, filter, map, merge, type Observable, switchMap, tap } from 'rxjs';
import { deVoltaSemDemora$ } from '@app/core/device/de-volta';
import { type RespostaFinalizacao } from '@app/core/models/finalizacao-compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { injectNavigateWithRetry } from '@app/core/navigation/navigate-with-retry';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { jaPaga } from '@app/state/cart-checkout/compra-em-processo/pagar/ja-paga';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

type Pedido = NonNullable<RespostaFinalizacao['pedido']>;

/** Opens "Compra Finalizada" once a purchase is paid, and resets what the customer had chosen for it. */
@Injectable()
export class FimDaCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly dialogService = inject(DialogService);
  private readonly chegar = injectNavigateWithRetry();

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

  pagamentoDigitalEfetuado$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.pagamentoDigitalEfetuado),
        switchMap(({ compraId }) => this.redirecionarParaResumo(compraId)),
      ),
    { dispatch: false },
  );

  /**
   * Looks for a paid purchase if the customer hasn't seen the result of the payment. Perhaps the answer was lost, the
   * app was reloaded or ended by the phone, or the customer left before "Compra Finalizada" had opened.
   */
  seguirPagamento$ = createEffect(() =>
    deVoltaSemDemora$.pipe(
      filter(() => this.podeAvisar()),
      exhaustMap(() => this.conferirCompraService.acharPagaSemAviso(() => this.perguntarSeContinua())),
      filter((id) => id !== null),
      filter(() => this.podeAvisar()),
      // Try only once on each page. If "Compra Finalizada" can't be opened, the app would otherwise try again for ever.
      distinctUntilChanged(Object.is, () => this.router.lastSuccessfulNavigation()),
      map((id) => jaPaga(id)),
    ),
  );

  /** Removes the purchase from the state once it is paid or given up. */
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

  /**
   * True if the app may open "Compra Finalizada" now: not while the app is hidden, during a page change, or on a page
   * that itself shows the result of a payment.
   */
  private podeAvisar(): boolean {
    const isOutraPagina = !/^\/(pagamento\/carteira-digital|compra-finalizada)/.test(this.router.url);
    return isOutraPagina && !document.hidden && !this.router.currentNavigation();
  }

  /** Returns false if another dialog is open: the question would replace it. */
  private perguntarSeContinua(): boolean {
    if (this.dialogService.isOpened()) return false;
    if (!this.compraEmProcessoService.perguntou) this.compraEmProcessoService.continuarCompra(true);
    return true;
  }

  /** Opens "Compra Finalizada". Closes open dialogs first, because they ask about a purchase that is already paid. */
  private redirecionarParaResumo(compraId: number): Observable<unknown> {
    this.dialogService.clearAll();
    this.carrinhoFacade.resetCarrinho();
    this.carrinhoItensFacade.resetItensCarrinho();
    return this.chegar(`compra-finalizada/${compraId}`);
  }
}

const terminou = ({ efetuar_pagamento, compra_status_id }: Pedido) =>
  !efetuar_pagamento && compra_status_id !== CompraStatus.EM_PROCESSO_DE_COMPRA;
