/*
 * Connects the summary page to the state. Streams from the facades become signals that feed the
 * page, and its outputs call back into the facades or the router. Entering the page reads the
 * cart, addresses, discounts and service fee again and starts the delivery timer, while the
 * questions are read from the constructor. While `enviada` is true, the page is inert and can't be
 * left through canDeactivate or the back action. The timer has to be stopped on each way out that
 * this class handles.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { combineLatest, filter, map, switchMap, take, takeWhile } from 'rxjs';
import { AtualizarCarrinhoService } from '@app/cart-delivery/atualizar-carrinho/atualizar-carrinho.service';
import { ResumoCompraComponent } from '@app/checkout/pages/resumo-compra/resumo-compra.component';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { whileInFront } from '@app/core/navigation/in-front';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { LojaSemEntregaService } from '@app/state/cart-checkout/endereco/loja-sem-entrega.service';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';

/** The summary page, which shows the cart before the purchase. On a phone, the purchase is made here. */
@Component({
  selector: 'qor-resumo-compra-container',
  imports: [ResumoCompraComponent],
  providers: [PagamentoService],
  template: `
    <qor-resumo-compra
      class="qor-page-content"
      [attr.inert]="enviada() ? '' : null"
      [isDesktop]="isDesktop"
      [compraProdutos]="compraProdutos()"
      [perguntas]="perguntas()"
      [temRespostas]="temRespostas()"
      [endereco]="endereco()"
      [lojaSemEntrega]="lojaSemEntrega()"
      [tipoEntrega]="tipoEntrega()"
      [horario]="horario()"
      [isRetirada]="isEntrega() === false"
      [descontos]="descontos()"
      [totalDescontos]="totalDescontos()"
      [isLojaAutonoma]="isLojaAutonoma()"
      [taxaServico]="taxaServico()"
      [loading]="loading()"
      [lido]="lido()"
      [naoLido]="naoLido()"
      [completo]="completo()"
      [carrinho]="carrinho()"
      [itensDepartamento]="itensDepartamento()"
      [combosNoCarrinho]="combosNoCarrinho()"
      [breadcrumbs]="breadcrumbs()"
      (tentarDeNovo)="carrinhoFacade.getAllCarrinho()"
      (voltarClick)="handleVoltarClick()"
      (realizarPagamento)="realizarPagamento()"
      (deleteItemClick)="atualizarCarrinhoService.deleteItemCarrinho($event)"
      (produtoChanged)="atualizarCarrinhoService.setItemCarrinho($event)"
      (deleteCarrinhoClick)="removerCarrinho($event)"
      (breadCrumbClick)="navegar($event)"
    />
  `,
})
export class ResumoCompraContainerComponent {
  private readonly router = inject(Router);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  /**
   * The template calls this facade to read the cart again, so it can't be private.
   */
  protected readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  /**
   * Provided by this component, so each instance of the page has its own PagamentoService, which
   * is destroyed with it.
   */
  private readonly pagamentoService = inject(PagamentoService);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly validaEntregaService = inject(ValidaEntregaService);
  protected readonly atualizarCarrinhoService = inject(AtualizarCarrinhoService);
  /**
   * Read once, when the page is created. A window that is resized later keeps the layout it
   * started with.
   */
  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();

  protected readonly compraProdutos = toSignal(this.carrinhoItensFacade.itensAsProdutoCompra$, { initialValue: [] });
  protected readonly itensDepartamento = toSignal(this.carrinhoItensFacade.itensDepartamento$, { initialValue: [] });
  protected readonly combosNoCarrinho = toSignal(this.carrinhoItensFacade.combosNoCarrinho$);
  protected readonly carrinho = toSignal(this.carrinhoFacade.carrinho$);
  /**
   * Starts as false, unlike the default of the input in ResumoCompraComponent, so the page doesn't
   * show an empty cart before the state has answered.
   */
  protected readonly lido = toSignal(this.carrinhoItensFacade.lido$, { initialValue: false });
  protected readonly naoLido = toSignal(this.carrinhoItensFacade.naoLido$, { initialValue: false });
  protected readonly perguntas = toSignal(this.perguntasFacade.perguntasDoPagamento$, { initialValue: [] });
  protected readonly temRespostas = toSignal(this.perguntasFacade.temRespostas$, { initialValue: false });
  protected readonly isLojaAutonoma = toSignal(this.cdFacade.isLojaAutonoma$, { initialValue: false });
  /**
   * Undefined until the state gives a value. The template compares it with false, so an unknown
   * delivery type isn't presented as a pick-up.
   */
  protected readonly isEntrega = toSignal(this.tipoEntregaFacade.isEntrega$);
  protected readonly tipoEntrega = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$, { initialValue: null });
  protected readonly horario = toSignal(this.tipoEntregaFacade.horarioSelecionado$);
  protected readonly descontos = toSignal(this.pagamentoService.compraEmProcessoDescontos$, { initialValue: [] });
  protected readonly totalDescontos = toSignal(this.pagamentoService.compraEmProcessoValorDescontos$, {
    initialValue: 0,
  });
  /**
   * Has no initial value, so it is undefined until the stream emits, and null while the store
   * hasn't answered.
   */
  protected readonly taxaServico = toSignal(this.compraEmProcessoFacade.taxaServico$);
  protected readonly loading = toSignal(this.compraEmProcessoFacade.loading$, { initialValue: false });
  /**
   * Drives three locks: the inert attribute in the template, canDeactivate, and the early return
   * in handleVoltarClick.
   */
  protected readonly enviada = toSignal(this.compraEmProcessoFacade.enviada$, { initialValue: false });
  protected readonly breadcrumbs = toSignal(inject(BreadcrumbStore).breadcrumbs$, { initialValue: [] });
  /** The delivery address; for a pick-up, the address of the store. */
  protected readonly endereco = toSignal(
    combineLatest([this.cdFacade.isLojaAutonoma$, this.tipoEntregaFacade.isEntrega$]).pipe(
      switchMap(([isLojaAutonoma, isEntrega]) =>
        isLojaAutonoma || !isEntrega
          ? this.cdFacade.enderecoRetiradaCdSelecionado$
          : this.enderecoFacade.enderecoEntrega$,
      ),
    ),
  );

  /**
   * Starts as an empty string, the same default that the page's input has.
   */
  protected readonly lojaSemEntrega = toSignal(inject(LojaSemEntregaService).nome$, { initialValue: '' });

  /**
   * True once the data for all cards is read. The cards appear together, because a late card would move the button that
   * the customer is about to press.
   */
  protected readonly completo = toSignal(
    combineLatest([
      this.enderecoFacade.loaded$,
      this.perguntasFacade.loaded$,
      this.descontoFacade.loading$,
      this.compraEmProcessoFacade.taxaServico$,
      this.carrinhoItensFacade.naoLido$,
    ]).pipe(
      map(
        ([enderecos, perguntas, buscandoDescontos, taxaServico, semCarrinho]) =>
          // The service fee is null until the store has answered. It can't be asked for if the cart can't be read.
          enderecos && perguntas && !buscandoDescontos && (taxaServico !== null || semCarrinho),
      ),
      takeWhile((completo) => !completo, true),
    ),
    { initialValue: false },
  );

  /**
   * Belongs to the instance, so a newly created page reports the start of the checkout again.
   */
  private isCheckoutIniciado = false;

  constructor() {
    // Covers the ways out that don't go through handleVoltarClick, such as the page being removed
    // from the stack. Without it, the timer would outlive the page.
    inject(DestroyRef).onDestroy(() => this.validaEntregaService.stopTimer());
    // Reads the questions at most once for each instance, the first time that there are no
    // answers. If the customer has already answered, the questions aren't fetched again just
    // because the page opens.
    this.perguntasFacade.temRespostas$
      .pipe(
        filter((temRespostas) => !temRespostas),
        take(1),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.perguntasFacade.getPerguntas());
  }

  /**
   * Ionic calls this each time the page comes to the front, also when the customer returns from
   * changing the address or the delivery. That is why the readings are here and not in the
   * constructor.
   */
  ionViewWillEnter(): void {
    this.carrinhoFacade.getAllCarrinho();
    this.enderecoFacade.getEnderecos();
    // This may set the loading flag of the discounts again, but `completo` stays true once it has
    // been reached. The cards therefore don't disappear when the customer comes back to the page.
    this.descontoFacade.getDescontos();
    this.compraEmProcessoFacade.getTaxaServico();
    // Must be matched by stopTimer, which is called in handleVoltarClick and when the page is
    // destroyed.
    this.validaEntregaService.startTimer();
    // Entering the page three times, for example, reports one start of the checkout, not three.
    if (!this.isCheckoutIniciado) this.analyticsFacade.iniciarCheckout();
    this.isCheckoutIniciado = true;
  }

  /**
   * Refuses to leave once the purchase was sent, for as long as `enviada` stays true.
   */
  canDeactivate(): boolean {
    return !this.enviada();
  }

  /**
   * Clears the answers to the store's questions, and opens the cart. Does nothing while the store is making the
   * purchase, because the purchase still needs the answers.
   */
  protected handleVoltarClick(): void {
    if (this.enviada()) return;
    // Only this way back drops the answers. Going to another step, such as the address, keeps them
    // for the purchase.
    this.perguntasFacade.limparRespostas();
    this.navegar('/carrinho');
    // Ionic may keep this page in its stack after the navigation, so the timer can't wait for the
    // page to be destroyed.
    this.validaEntregaService.stopTimer();
  }

  protected realizarPagamento(): void {
    // Nothing is returned here. The page follows the progress through `loading` and `enviada`,
    // which come from the same facade.
    this.compraEmProcessoFacade.criarCompra();
  }

  protected removerCarrinho(carrinhoId: number): void {
    // The id comes from the list for wide screens, which emits it after the customer has
    // confirmed, and sends 0 if it has no cart.
    this.carrinhoFacade.removerCarrinho(carrinhoId);
    // The customer goes to the home page at once; this method doesn't wait for a result of the
    // removal.
    this.navegar('/home');
  }

  protected navegar(url: string): void {
    // The promise is dropped, so callers can't tell whether the navigation went through or was
    // stopped by a guard.
    void this.router.navigateByUrl(url);
  }
}
