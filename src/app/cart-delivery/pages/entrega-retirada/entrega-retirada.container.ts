import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { distinctUntilChanged, map, take } from 'rxjs';
import { EntregaRetiradaDesktopContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/entrega-retirada-desktop.container';
import { TiposDoDestinoService } from '@app/cart-delivery/pages/entrega-retirada/desktop/tipos-do-destino.service';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import { CepDoVisitanteService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-do-visitante.service';
import { ConfirmarEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/confirmar-escolha.service';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { LojaAutonomaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-autonoma.service';
import { OutroEnderecoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/outro-endereco.service';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { SeguirDecisaoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/seguir-decisao.service';
import { VezDoSiteService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/vez-do-site.service';
import { EntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/opcoes/entrega-retirada.component';
import { EtapasCompraComponent } from '@app/checkout/etapas/etapas-compra.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { BackButtonService } from '@app/core/native/back-button.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * The page on which the customer chooses delivery or pick-up, an address and a store. On the website, the customer also
 * chooses the delivery type and its time slot here.
 */
@Component({
  selector: 'qor-entrega-retirada-container',
  imports: [EntregaRetiradaComponent, EntregaRetiradaDesktopContainerComponent, EtapasCompraComponent],
  providers: [
    AplicarEntregaService,
    CepDoVisitanteService,
    ConfirmarEscolhaService,
    EscolhaStore,
    OutroEnderecoService,
    SairDaEscolhaService,
    SeguirDecisaoService,
    TiposDoDestinoService,
    VezDoSiteService,
  ],
  templateUrl: './entrega-retirada.container.html',
})
export class EntregaRetiradaContainerComponent {
  private readonly router = inject(Router);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  protected readonly aplicarEntrega = inject(AplicarEntregaService);
  protected readonly cepDoVisitante = inject(CepDoVisitanteService);
  protected readonly confirmarEscolha = inject(ConfirmarEscolhaService);
  protected readonly escolha = inject(EscolhaStore);
  protected readonly lojaAutonoma = inject(LojaAutonomaService);
  protected readonly seguirDecisao = inject(SeguirDecisaoService);
  /** True on the website, in a window of any width. */
  protected readonly isSite = inject(LayoutUtilsService).isSite();

  protected readonly isFromResumoCompra = signal<string | null>(null);
  protected readonly cdsRetirada = toSignal(this.cdFacade.todosCds$, { initialValue: [] });
  protected readonly loadingCds = toSignal(this.cdFacade.loading$, { initialValue: false });
  protected readonly loadingEnderecos = toSignal(this.enderecoFacade.loading$, { initialValue: false });
  protected readonly possuiLojaAutonoma = toSignal(this.cdFacade.possuiLojaAutonoma$, { initialValue: false });

  constructor() {
    // Inject the two services only to create them: they start their work in their constructors.
    inject(OutroEnderecoService);
    if (this.isSite) inject(TiposDoDestinoService);
    // `redirectTo` may change while this page is open: if a visitor opens a page that requires the choice of a store,
    // `CdGuard` leads back here, with the URL of that page in `redirectTo`.
    inject(ActivatedRoute)
      .queryParamMap.pipe(
        map((params) => params.get('redirectTo')),
        distinctUntilChanged(),
        takeUntilDestroyed(),
      )
      .subscribe((redirectTo) => (this.sairDaEscolha.redirectTo = redirectTo));
    // Before the phone's back button leaves the page, `confirmar` asks whether the customer wants to use the marked
    // choice.
    inject(BackButtonService).addRouteHandler('/entrega-retirada', () => this.confirmarEscolha.confirmar(false));
  }

  ionViewWillEnter(): void {
    const { queryParamMap } = this.router.parseUrl(this.router.url);
    this.isFromResumoCompra.set(queryParamMap.get('isFromResumoCompra'));
    this.sairDaEscolha.entrar(queryParamMap.get('redirectTo'));
    this.cdFacade.getCentroDistribuicaoRetirada();
    // The website shows the total with the service fee, which depends on the current cart.
    if (this.isSite) this.compraEmProcessoFacade.getTaxaServico();
    // An open purchase has taken the products out of the cart, but the state may still contain them: read the cart
    // again.
    if (this.isSite && this.escolha.compra()) this.carrinhoFacade.getCarrinho();
    this.escolha.entrar();
    this.lerEnderecos();
  }

  /**
   * Drops the marked address and store, which aren't confirmed. `forma` stays marked if the customer goes on to the
   * choice of type and slot, or to the address form.
   */
  ionViewWillLeave(): void {
    const continuaEscolhendo = /^\/(entrega-retirada|minha-conta\/endereco)/.test(this.router.url);
    this.cepDoVisitante.encerrar();
    if (!continuaEscolhendo) this.confirmarEscolha.abandonar();
    this.escolha.deixar(continuaEscolhendo ? this.escolha.marcado().forma : null);
  }

  /**
   * If an address is marked, asks whether the customer wants to use it before the browser's back button leaves the
   * page.
   */
  canDeactivate(): boolean {
    const isMudando = this.sairDaEscolha.saindo() || this.aplicarEntrega.movendo();
    if (!this.escolha.marcado().endereco || isMudando) return true;
    let podeSair = false;
    let isNoConfirmar = true;
    this.confirmarEscolha.confirmar(false, () => {
      this.escolha.marcar();
      // `confirmar` may call this function late, when `canDeactivate` has already refused the page change. Go back in
      // this case.
      if (isNoConfirmar) podeSair = true;
      else this.goBackService.goBack();
    });
    isNoConfirmar = false;
    return podeSair;
  }

  /**
   * Reads the addresses of a logged-in customer. In the phone app, asks a visitor for a CEP instead, unless the visitor
   * has already marked something.
   */
  private lerEnderecos(): void {
    const { formaEmVigor, marcado } = this.escolha;
    const antes = marcado();
    this.clienteFacade.isLogged$.pipe(take(1)).subscribe((isLogged) => {
      if (isLogged) this.escolha.lerEnderecos();
      else if (!this.isSite && marcado() === antes && formaEmVigor() === FormaEntrega.TIPO_ENTREGA) {
        this.cepDoVisitante.solicitar();
      }
    });
  }
}
