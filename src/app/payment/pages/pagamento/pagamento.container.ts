/*
 * Gathers the state that the payment page shows, for the phone and the wide layout, and runs the
 * payment. When a purchase with a new id appears, `abrir` loads the data around it. Payments go
 * through `confirmarPagamento`, which checks total and choices, builds the payload and sends it,
 * after a captcha if the environment asks for one. The wide layout first prepares its form and
 * asks the store's questions in `concluirCompraDesktop`. The way out is `voltar`, which turns the
 * purchase into a cart again.
 */
import { Component, computed, DestroyRef, effect, inject, untracked, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ModalTrocoService } from '@app/checkout/cards/pagamento/modal-troco.service';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type CompraPagamento, type FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { DINHEIRO, FormaPagamentoEnum } from '@app/core/models/tabelas/forma-pagamento-enum';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { BackButtonService } from '@app/core/native/back-button.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { emCentavos } from '@app/core/shared/pipes/dinheiro';
import { AntesDePagarService } from '@app/payment/pages/pagamento/antes-de-pagar.service';
import { PagamentoDesktopComponent } from '@app/payment/pages/pagamento/desktop/pagamento-desktop.component';
import { criarFinalizacao } from '@app/payment/pages/pagamento/finalizacao';
import { PagamentoComponent } from '@app/payment/pages/pagamento/mobile/pagamento.component';
import { ModalCaptchaComponent } from '@app/payment/pages/pagamento/modal-captcha.component';
import { isCartaoOnline } from '@app/payment/totais/cartao-online';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { PerguntasModalService } from '@app/state/cart-checkout/compra-em-processo/criar/perguntas-modal.service';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { PagarCompraFacade } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { OpcaoFaturamentoFacade } from '@app/state/cart-checkout/faturamento/opcao-faturamento.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { precisaDeHorario, ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/**
 * `AntesDePagarService` is provided here, so its state lives and ends with this page.
 * `PagamentoService` comes from the module and is shared with the other payment pages.
 */
@Component({
  selector: 'qor-pagamento-container',
  imports: [PagamentoComponent, PagamentoDesktopComponent],
  providers: [AntesDePagarService],
  templateUrl: './pagamento.container.html',
})
export class PagamentoContainerComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly showCaptcha = inject(ENVIRONMENT).showCaptcha;
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly antesDePagar = inject(AntesDePagarService);
  private readonly cartaoFacade = inject(CartaoFacade);
  private readonly cashbackFacade = inject(CashbackFacade);
  private readonly desistirDaCompraFacade = inject(DesistirDaCompraFacade);
  private readonly dialogService = inject(DialogService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly modalService = inject(ModalService);
  private readonly modalTrocoService = inject(ModalTrocoService);
  private readonly pagarCompraFacade = inject(PagarCompraFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly perguntasModalService = inject(PerguntasModalService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly validaEntregaService = inject(ValidaEntregaService);
  protected readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  protected readonly cupomFacade = inject(CupomFacade);
  protected readonly descontoFacade = inject(DescontoFacade);
  protected readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  protected readonly opcaoFaturamentoFacade = inject(OpcaoFaturamentoFacade);
  protected readonly pagamentoService = inject(PagamentoService);
  /**
   * Read once, when the page is created. What `abrir` loads and how `canDeactivate` answers
   * therefore don't change if the window is resized later.
   */
  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();

  protected readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  private readonly compraMuda = toSignal(this.compraEmProcessoFacade.loading$, { initialValue: false });
  /**
   * Covers changes to the purchase as well as the payment itself. Both lock the pay button and
   * stop `voltar`.
   */
  protected readonly loading = computed(() => this.compraMuda() || this.enviando());
  private readonly encerrando = toSignal(this.compraEmProcessoFacade.encerrando$, { initialValue: false });
  /**
   * True from the press that starts the payment until the store has answered. The choices on the page are locked
   * meanwhile, because the payment would ignore them.
   */
  protected readonly enviando = computed(() => this.encerrando() || this.antesDePagar.conferindo());
  protected readonly taxaServico = toSignal(this.compraEmProcessoFacade.taxaServico$, { initialValue: null });
  protected readonly forma = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$, { initialValue: null });
  /**
   * Null means that the customer hasn't said anything about change yet; 0 means that no change is
   * needed. `troco` depends on this difference.
   */
  private readonly valorTroco = toSignal(this.formaPagamentosFacade.valorTroco$, { initialValue: null });
  protected readonly cupons = toSignal(this.cupomFacade.cuponsSelecionados$, { initialValue: [] });
  protected readonly codigoPromocional = toSignal(this.descontoFacade.codigoPromocional$, { initialValue: null });
  private readonly fidelidadeCarrega = toSignal(this.pagamentoService.fidelidadeCarrega$);
  protected readonly atualizando = toSignal(this.pagamentoService.atualizando$, { initialValue: false });
  private readonly cashbackCarrega = toSignal(this.cashbackFacade.loading$);
  /**
   * Both signals are undefined until their first value, which counts as not loading.
   */
  protected readonly carregando = computed(() => Boolean(this.fidelidadeCarrega() || this.cashbackCarrega()));
  private readonly tipoEntrega = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$, { initialValue: null });
  private readonly horario = toSignal(this.tipoEntregaFacade.horarioSelecionado$, { initialValue: null });
  protected readonly opcoesFaturamento = toSignal(this.opcaoFaturamentoFacade.formaFaturamento$, {
    initialValue: null,
  });
  protected readonly opcaoFaturamento = toSignal(this.opcaoFaturamentoFacade.opcaoFaturamentoSelecionada$, {
    initialValue: null,
  });
  protected readonly produtosComDesconto = toSignal(this.fidelidadeFacade.produtosDescontoFidelidade$, {
    initialValue: [],
  });
  protected readonly saldoCashback = toSignal(this.cashbackFacade.saldoCashback$);
  protected readonly valorMinimoCashback = toSignal(this.cashbackFacade.valorMinimo$);
  protected readonly exibeCashback = toSignal(this.cashbackFacade.exibeCashback$);
  private readonly cliente = toSignal(inject(ClienteFacade).cliente$);
  protected readonly isEmpresa = computed(() => this.cliente()?.tipo_cliente === TipoCliente.PESSOA_JURIDICA);

  protected readonly total = toSignal(this.pagamentoService.compraEmProcessoValorFinal$, { initialValue: 0 });
  /**
   * Kept apart from `total`: the page shows and compares `total`, while the payload carries this
   * value.
   */
  private readonly valorEnviado = toSignal(this.pagamentoService.valorEnviado$, { initialValue: 0 });
  protected readonly acrescimos = toSignal(this.pagamentoService.compraEmProcessoValorAcrescimos$, { initialValue: 0 });
  protected readonly descontos = toSignal(this.pagamentoService.compraEmProcessoDescontos$, { initialValue: [] });
  protected readonly valorDescontos = toSignal(this.pagamentoService.compraEmProcessoValorDescontos$, {
    initialValue: 0,
  });
  protected readonly cashbackEmUso = toSignal(this.pagamentoService.cashbackEmUso$, { initialValue: 0 });
  protected readonly taxaEntrega = toSignal(this.pagamentoService.taxaEntrega$, { initialValue: 0 });
  protected readonly taxaEntregaComCodigo = toSignal(this.pagamentoService.taxaEntregaComCodigo$, { initialValue: 0 });
  protected readonly valorAlteracoes = toSignal(this.pagamentoService.valorAlteracoes$, { initialValue: 0 });
  /** The cash that the customer will hand over, in reais. If the customer needs no change, this is the total. */
  protected readonly troco = computed(() => {
    const valorTroco = this.valorTroco();
    // With a total of 49.90, null gives 0, a stored 0 gives 49.90 and a stored 100 gives 100. The
    // 0 for null makes `confirmarPagamento` ask about change before a cash payment.
    return valorTroco === null ? 0 : valorTroco || emCentavos(this.total());
  });
  protected readonly parcelas = toSignal(this.pagamentoService.parcelas$, { initialValue: [] });
  /**
   * Without a selected option, `numeroDeParcelas` falls back to 1.
   */
  private readonly parcelaSelecionada = toSignal(this.pagamentoService.parcelaSelecionada$);
  /**
   * Don't use `portador.installments` here: if the total has fallen since the customer chose that number, the store may
   * allow fewer installments.
   */
  private readonly numeroDeParcelas = computed(() => Number(this.parcelaSelecionada()?.value ?? 1));

  /**
   * Not null only if an online card has to pay something and the card has a `card_id`. The phone
   * page takes a value here as the sign to ask for the security code, so a card without an id goes
   * through without that question.
   */
  protected readonly cartaoSelecionadoId = computed(() =>
    this.total() > 0 && isCartaoOnline(this.forma()) ? (this.compra()?.portador?.card_id ?? null) : null,
  );
  /**
   * Holds at most one payment. The list is empty if no method is selected or if the total is 0,
   * because then nothing is left to pay.
   */
  protected readonly pagamentos = computed((): CompraPagamento[] => {
    const forma = this.forma();
    if (!forma || !this.total()) return [];
    // `CompraPagamento` calls the image `logo`, so the field is renamed, and a missing image
    // becomes an empty text.
    const { logomarca: logo, ...resto } = forma;
    return [
      {
        valor: this.total(),
        juros: 0,
        // 0 hides the number of installments: there are none to choose.
        parcelas: this.parcelas().length ? this.numeroDeParcelas() : 0,
        cc_number: isCartaoOnline(forma) ? (this.compra()?.portador?.cc_number ?? null) : null,
        forma_pagamento: { ...resto, logo: logo ?? '' },
        carteira_digital: forma.carteira_digital,
      },
    ];
  });

  private readonly limiteTentativas = toSignal(this.parametrosFacade.limiteTentativasPrePago$);
  private readonly tentativas = toSignal(this.parametrosFacade.tentativasRealizadas$);
  /**
   * A limit that is missing or 0 switches the block off. The `Number` calls make both parameters
   * comparable as numbers.
   */
  protected readonly onlineBloqueado = computed(() => {
    const limite = Number(this.limiteTentativas() ?? 0);
    return limite > 0 && Number(this.tentativas() ?? 0) > limite;
  });
  /**
   * The block doesn't apply if nothing has to be paid or if the method is `POS_PAGO`. While no
   * method is selected it does apply, because undefined differs from `POS_PAGO`.
   */
  protected readonly excedeuLimiteTentativas = computed(
    () => this.onlineBloqueado() && this.total() > 0 && this.forma()?.pagamento !== FormaPagamentoEnum.POS_PAGO,
  );
  /**
   * A purchase with a total of 0 can be finished without a method.
   */
  private readonly faltaForma = computed(() => this.total() > 0 && !this.forma());
  protected readonly disablePagamentoButton = computed(
    () => this.loading() || this.atualizando() || this.excedeuLimiteTentativas() || this.faltaForma(),
  );

  /**
   * The id of the purchase for which `abrir` last ran. It keeps the effect in the constructor from
   * loading everything again each time the same purchase changes.
   */
  private compraAberta: number | null = null;
  private jaEntrou = false;
  private perguntasRespondidas = false;
  private readonly desktop = viewChild(PagamentoDesktopComponent);

  constructor() {
    // Waits for the purchase, which may arrive after the page is created. A purchase that
    // disappears from the state has no id and starts nothing.
    effect(() => {
      const id = this.compra()?.id;
      // `abrir` reads `cupons()`. Without `untracked`, the effect would depend on that signal too
      // and run again after each change of the coupons.
      if (id !== undefined && id !== this.compraAberta) untracked(() => this.abrir(id));
    });
    // This component doesn't provide the service, so the service's timer would go on after the
    // page is gone.
    this.destroyRef.onDestroy(() => this.validaEntregaService.stopTimer());
    // Ask before the phone's back button leaves the payment. If the history is empty, the button would otherwise open
    // the start page without asking.
    inject(BackButtonService).addRouteHandler('/pagamento', () => void this.voltar());
  }

  ionViewWillEnter(): void {
    // Start the regular check of the slot again, because the check stops when it leads the customer to other slots.
    this.validaEntregaService.startTimer();
    // Read the coupons again on the way back: the profile reads all into the same list, also those that can't be used
    // any more.
    if (this.isDesktop && this.jaEntrou) this.cupomFacade.getCuponsDisponiveis();
    // Set after the check above, so the first entry doesn't read the coupons there: `abrir` does
    // that once the purchase is known.
    this.jaEntrou = true;
    const compra = this.compra();
    // A customer who comes back with a method selected has already passed this step, so the
    // delivery isn't reported again.
    if (compra && !this.forma()) this.analyticsFacade.addEntregaInfo(compra);
  }

  /**
   * On a phone, asks before a step back in the history. If the customer wants to leave, the page changes only after the
   * purchase has become a cart again.
   */
  canDeactivate(): boolean {
    // Without a purchase there is nothing to turn back into a cart, so the page may change.
    if (this.isDesktop || !this.compra()) return true;
    // The answer to the router can't wait for the customer: this navigation is refused at once,
    // and `voltar` goes on by itself. When the purchase has left the state, the check above lets
    // the next navigation pass.
    void this.voltar();
    return false;
  }

  /** Saves how much cash the customer will hand over, or 0 if the customer needs no change. */
  protected alterarTroco(valor: number): void {
    // Only an amount above the total needs change. With a total of 49.90, 100 is stored as it is,
    // but 49.90 is stored as 0.
    this.formaPagamentosFacade.setValorTroco(valor > emCentavos(this.total()) ? valor : 0);
  }

  /**
   * Asks whether to leave the payment, then turns the purchase into a cart again. Does nothing while a payment is being
   * sent, because the purchase may be paid before the customer answers.
   */
  protected async voltar(): Promise<void> {
    if (this.loading()) return;
    const compra = this.compra();
    // If the purchase has ended, read it again: `PaginaDoPagamentoEffects` then opens the next page.
    if (!compra) return this.compraEmProcessoFacade.getCompraEmProcesso();
    if (!(await this.pagamentoService.exibirModalAvisoVoltar())) return;
    // The ids come from the purchase that was read before the question, so the answer applies to
    // that purchase even if the state has changed meanwhile.
    const { id, filial_id, centro_distribuicao_id } = compra;
    this.desistirDaCompraFacade.recriarCarrinhoContinuarComprando(id, filial_id, centro_distribuicao_id);
  }

  /** Pays the purchase. `visto` is the total that the customer saw when confirming the payment. */
  protected async confirmarPagamento(visto: number): Promise<void> {
    // `conferir` gets the total that the customer agreed to. If it answers false, the payment ends
    // here.
    if (!(await this.antesDePagar.conferir(visto))) return;
    // Read the signals only after the wait above, because the state can change during it. From
    // here on the method works with this one set of values.
    const [compra, forma, total, tipoEntrega, horario, opcaoFaturamento] = [
      this.compra(),
      this.forma(),
      this.total(),
      this.tipoEntrega(),
      this.horario(),
      this.opcaoFaturamento(),
    ];
    // A total of 0 needs no method. An online card also needs card data in the purchase, which is
    // missing if the customer selected the method but never confirmed a card.
    if (total !== 0 && (!forma || (isCartaoOnline(forma) && !compra?.portador))) return this.pedirFormaPagamento();
    // Cash that doesn't cover the total stops the payment and opens the question about change. If
    // the customer needs no change, `troco` equals the total, so the comparison is false and the
    // payment goes on.
    if (total !== 0 && forma?.id === DINHEIRO && this.troco() < emCentavos(total)) {
      return this.modalTrocoService.selecionarTroco(total);
    }
    // The payload can't be built without these three, so nothing is sent while one of them is
    // missing.
    if (!compra || !tipoEntrega || !opcaoFaturamento) return;
    // Don't pay if the slot is unknown or no longer free: `ValidaEntregaService` lets the customer choose another.
    if (!horario && precisaDeHorario(tipoEntrega, compra)) return this.validaEntregaService.validaEntrega();
    // A snapshot: with a captcha, this same payload is sent later, when the customer has solved
    // it. That is why `abrirModalCaptcha` checks the total once more.
    const payload = criarFinalizacao({
      ...{ compra, forma, tipoEntrega, horario, opcaoFaturamento },
      total: this.valorEnviado(),
      parcelas: this.numeroDeParcelas(),
      cupons: this.cupons(),
      codigoPromocional: this.codigoPromocional(),
      frete: this.taxaEntrega(),
      cashback: this.cashbackEmUso(),
      troco: this.troco(),
      taxaServico: this.taxaServico(),
    });
    if (this.showCaptcha) this.abrirModalCaptcha(visto, compra.filial_id, payload);
    else this.pagarCompraFacade.finalizarCompra(compra.filial_id, payload);
  }

  /**
   * Takes the wide page from the press on its button to `confirmarPagamento`. The total is read
   * first and then used for both checks, so a change while the questions are open is compared with
   * what the customer saw at the press.
   */
  protected async concluirCompraDesktop(): Promise<void> {
    const total = this.total();
    // `preparar` must succeed before anything else starts. If the wide layout isn't in the view,
    // the result is undefined and the payment stops as well. A total of 0 skips this step, since
    // no method is needed.
    if (total > 0 && !this.desktop()?.preparar()) return;
    if (!(await this.antesDePagar.conferir(total))) return;
    const forma = this.forma();
    // The method is reported here because this layout doesn't pass through the card page, which
    // reports it on a phone.
    if (forma && total > 0) this.analyticsFacade.addPagamentoInfo(forma.id, this.compra());
    // `confirmarPagamento` runs the check again, because the customer can take a long time over
    // the questions.
    if (await this.responderPerguntas()) await this.confirmarPagamento(total);
  }

  /**
   * Runs once for each new purchase id and starts the requests without waiting for them. The
   * results arrive through the signals above.
   */
  private abrir(compraId: number): void {
    this.compraAberta = compraId;
    // The answers belong to one purchase, so a new one is asked again.
    this.perguntasRespondidas = false;
    this.opcaoFaturamentoFacade.getOpcaoFaturamento();
    this.enderecoFacade.getEnderecos();
    this.validaEntregaService.validaEntrega();
    this.validaEntregaService.startTimer();
    this.cashbackFacade.getSaldoCashback();
    this.compraEmProcessoFacade.getTaxaServico();
    // Coupons that were chosen before a reload may no longer be valid: reading the coupons deselects those.
    if (this.isDesktop || this.cupons().length) this.cupomFacade.getCuponsDisponiveis();
    // The wide page contains the card form and asks the store's questions, so it needs methods,
    // cards and questions at once. On a phone, the card page reads the methods itself if they are
    // missing.
    if (!this.isDesktop) return;
    this.formaPagamentosFacade.getFormaPagamentos();
    this.cartaoFacade.getCartoes();
    this.perguntasFacade.getPerguntas();
  }

  private pedirFormaPagamento(): void {
    this.dialogService
      .perguntar({
        title: 'Você não selecionou a forma de pagamento!',
        subTitle: 'Para finalizar a compra, você precisa escolher um método de pagamento.',
        buttonConfirmText: 'Escolher Forma de Pagamento',
      })
      .subscribe(() => {
        // On the wide layout the customer stays here, because the methods are on the same page.
        if (!this.isDesktop) void this.router.navigateByUrl('/pagamento/forma-pagamento');
      });
  }

  private abrirModalCaptcha(visto: number, filialId: number, payload: FinalizacaoCompra): void {
    // If no modal is opened, there is no token and nothing is sent.
    this.modalService
      .openModal(ModalCaptchaComponent, { bottom: true })
      ?.instance.captchaChange.subscribe(async (captchaToken) => {
        // Solving the captcha takes time, and the payload was built before it. The total is
        // therefore compared with `visto` again just before sending.
        const igual = await this.antesDePagar.conferir(visto);
        // The token goes into a copy of the payload. The modal stays open and shows its spinner
        // while the payment runs.
        if (igual) this.pagarCompraFacade.finalizarCompra(filialId, { ...payload, captchaToken });
        else void this.modalService.clearModal();
      });
  }

  /**
   * Asks the store's questions, once for each purchase. Returns false if the customer closes the questions without an
   * answer.
   */
  private async responderPerguntas(): Promise<boolean> {
    // Waits for the first value of the observable, so the payment doesn't go on before it's known
    // whether there are questions.
    const perguntas = await firstValueFrom(this.perguntasFacade.perguntasDoResumo$);
    // Read before the modal opens, so the answers are saved for the purchase they were asked for.
    const compraId = this.compra()?.id;
    // True means that the payment may go on, also if there was nothing to ask.
    if (this.perguntasRespondidas || !perguntas.length || compraId === undefined) return true;
    const resposta = await this.perguntasModalService.perguntar(perguntas);
    // The flag stays false here, so the next attempt to pay asks again.
    if (resposta === 'fechou') return false;
    this.perguntasRespondidas = true;
    // Skipping the questions ('pulou') counts as done for this purchase, but there is no answer to
    // save.
    if (resposta !== 'pulou') this.perguntasFacade.responderPerguntasResumo(resposta, compraId);
    return true;
  }
}
