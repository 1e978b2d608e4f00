import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, filter, map, merge, Subject, switchMap, take, takeUntil, timer } from 'rxjs';
import { EntregaRetiradaDesktopComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/entrega-retirada-desktop.component';
import { EntregaRetiradaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/fluxo/entrega-retirada-base.directive';
import { EntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/opcoes/entrega-retirada.component';
import { LimiteItensService } from '@app/cart-delivery/pages/entrega-retirada/tipos/limite-itens.service';
import { EtapasCompraService } from '@app/checkout/etapas/etapas-compra.service';
import { taxaEntrega } from '@app/checkout/etapas/taxa-entrega';
import { totalCompra } from '@app/checkout/etapas/total-compra';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { BackButtonService } from '@app/core/native/back-button.service';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { LayoutStore } from '@app/state/base/layout.store';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { StepperDesktopModule } from '@app/ui-kit/stepper-desktop/stepper-desktop.module';

/** How the customer gets the purchase, and from which store. On a wide screen the purchase itself begins here. */
@Component({
  selector: 'qor-entrega-retirada-container',
  imports: [EntregaRetiradaComponent, EntregaRetiradaDesktopComponent, StepperDesktopModule],
  providers: [PagamentoService],
  templateUrl: './entrega-retirada.container.html',
})
export class EntregaRetiradaContainerComponent extends EntregaRetiradaBaseDirective {
  private readonly backButtonService = inject(BackButtonService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly layoutStore = inject(LayoutStore);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly limiteItensService = inject(LimiteItensService);
  private readonly pagamentoService = inject(PagamentoService);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly etapasCompraService = inject(EtapasCompraService);

  /** The raw text: whatever stands there counts. */
  protected readonly isFromResumoCompra = signal<string | null>(null);
  protected readonly formaExibida = computed(() => this.novaFormaEntrega() ?? this.formaEntrega());
  protected readonly loadingEnderecos = toSignal(this.enderecoFacade.loading$, { initialValue: false });
  protected readonly possuiLojaAutonoma = toSignal(this.cdFacade.possuiLojaAutonoma$, { initialValue: false });

  protected readonly logo = toSignal(this.etapasCompraService.logo$);
  protected readonly logoFallback = toSignal(this.etapasCompraService.logoFallback$);
  protected readonly urlGoogle = toSignal(this.etapasCompraService.urlGoogle$);
  protected readonly etapas = this.etapasCompraService.etapas('Entrega');

  protected readonly tiposEntrega = toSignal(this.tipoEntregaFacade.tiposEntregas$, { initialValue: [] });
  protected readonly tipoEntregaSelecionado = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$);
  protected readonly horarioSelecionado = toSignal(this.tipoEntregaFacade.horarioSelecionado$);
  protected readonly taxaEntrega = computed(() => taxaEntrega(this.tipoEntregaSelecionado(), this.compra()));
  protected readonly taxaServico = toSignal(this.compraEmProcessoFacade.taxaServico$);
  protected readonly descontos = toSignal(this.pagamentoService.compraEmProcessoDescontos$, { initialValue: [] });
  protected readonly totalDescontos = toSignal(this.pagamentoService.compraEmProcessoValorDescontos$, {
    initialValue: 0,
  });
  protected readonly isLoadingCompraEmProcesso = toSignal(this.compraEmProcessoFacade.loading$, {
    initialValue: false,
  });
  private readonly totalCarrinho = toSignal(inject(CarrinhoItensFacade).itensAsProdutoCompra$.pipe(map(totalCompra)), {
    initialValue: 0,
  });
  /** A purchase in process has taken the cart's products along. */
  protected readonly totalCompra = computed(() => this.compra()?.valor_inicial ?? this.totalCarrinho());

  private readonly entrou$ = new Subject<void>();

  constructor() {
    super();
    merge(this.entrou$, this.buscarTipoEntregas)
      .pipe(
        whileInFront(),
        filter(() => this.layoutUtilsService.isDesktop()),
        // What is applied together is asked about once.
        switchMap(() => timer(0).pipe(switchMap(() => this.getTiposEntregasEnderecos()))),
        takeUntilDestroyed(),
      )
      .subscribe((outroEndereco) => this.semEntrega(outroEndereco));

    // A purchase brings its own; a cart's are the branch's, which a link to this page finds unread.
    this.entrou$
      .pipe(
        filter(() => this.layoutUtilsService.isDesktop()),
        switchMap(() => this.compraEmProcessoFacade.compraConhecida$.pipe(take(1))),
        filter((compra) => !compra),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.descontoFacade.getDescontos());

    const { responderPerguntasDispatched$, pulouPerguntas$ } = this.perguntasFacade;
    merge(responderPerguntasDispatched$, pulouPerguntas$.pipe(filter(Boolean)))
      .pipe(
        whileInFront(),
        filter(() => this.layoutUtilsService.isDesktop()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.compraEmProcessoFacade.criarCompra());
  }

  ionViewWillEnter(): void {
    const { queryParamMap } = this.router.parseUrl(this.router.url);
    this.isFromResumoCompra.set(queryParamMap.get('isFromResumoCompra'));
    if (this.isFromResumoCompra()) this.layoutStore.setHeaderVisibility(false);
    this.backButtonService.addRouteHandler('/entrega-retirada', () => this.validarFormaSelecionada(false));
    this.iniciar(queryParamMap.get('redirectTo'));
    if (this.layoutUtilsService.isDesktop()) this.perguntasFacade.getPerguntas();
    this.entrou$.next();
  }

  ionViewWillLeave(): void {
    this.encerrar();
  }

  /** A visitor comes back here after the login. */
  protected irParaPagamento(): void {
    this.comEscolhaEmVigor(() =>
      this.clienteFacade.isLogged$.pipe(take(1)).subscribe((isLogged) => {
        if (isLogged) this.compraEmProcessoFacade.criarCompra();
        else void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } });
      }),
    );
  }

  /** A store that is marked is about to be in force, or to be asked about: the shop has its prices then. */
  protected goToLoja(): void {
    merge(this.isAssentado$.pipe(filter(Boolean)), timer(1500))
      .pipe(
        take(1),
        filter(() => !this.dialogService.isOpened()),
        takeUntil(this.saiu$),
      )
      .subscribe(() => void this.router.navigateByUrl('/loja'));
  }

  protected handleHorarioChange(horario: Horario): void {
    this.tipoEntregaFacade.selectHorarioTipoEntrega(horario);
  }

  protected handleTipoEntregaChanged(tipo: TipoEntrega): void {
    this.limiteItensService.aceita(tipo).subscribe((aceita) => {
      if (aceita) return this.tipoEntregaFacade.selectTipoEntrega(tipo.id);
      this.tipoEntregaFacade.resetTiposEntregaSelecionada();
      this.host.querySelector('.qor-page-content')?.scrollTo({ top: 0, behavior: 'smooth' });
    });
  }

  /** A new one without an id. Only customers can save an address: a visitor's is another CEP. */
  protected abrirEndereco(id: number | null): void {
    if (!this.isLogged()) return this.solicitarCep();
    if (id === null && !this.enderecoDeEntrega()) this.enderecoFacade.novoEnderecoDeEntrega();
    else this.enderecoFacade.selectEndereco(id);
    const acao = id === null ? 'novo' : 'editar';
    void this.router.navigate(['/entrega-retirada/endereco', acao], { queryParamsHandling: 'preserve' });
  }

  /**
   * Once it is known where to, which a visitor never tells. Answers only if nothing is delivered there, with what the
   * customer wants instead: another store's offer comes first.
   */
  private getTiposEntregasEnderecos() {
    const { isEntrega$ } = this.tipoEntregaFacade;
    return this.clienteFacade.isLogged$.pipe(
      filter(Boolean),
      switchMap(() => combineLatest([isEntrega$, this.enderecoFacade.enderecoEntrega$, this.cdFacade.cd$])),
      filter(([isEntrega, endereco]) => !isEntrega || endereco !== null),
      take(1),
      switchMap(() => {
        this.tipoEntregaFacade.getTiposEntregasEndereco();
        return this.enderecoSemEntregaService.semEntrega$;
      }),
      switchMap(() =>
        this.isAssentado$.pipe(
          filter((isAssentado) => isAssentado && !this.faltaEscolherLoja()),
          take(1),
        ),
      ),
      filter(() => !this.dialogService.isOpened()),
      switchMap(() => this.enderecoSemEntregaService.perguntar('Selecionar outro Endereço', false)),
    );
  }

  private semEntrega(outroEndereco: boolean): void {
    if (!outroEndereco) return this.onFormaEntregaChange(FormaEntrega.TIPO_RETIRADA);
    this.limparEscolha();
    this.tipoEntregaFacade.resetTiposEntrega();
    this.tipoEntregaFacade.setFormaEntrega(true);
    this.enderecoFacade.selectEnderecoEntrega(null);
    this.semCdsEntrega();
  }
}
