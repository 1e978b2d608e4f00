import { Component, computed, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, map, Subscription, take } from 'rxjs';
import { EntregaRetiradaDesktopComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/entrega-retirada-desktop.component';
import { TiposDoDestinoService } from '@app/cart-delivery/pages/entrega-retirada/desktop/tipos-do-destino.service';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import { CepDoVisitanteService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-do-visitante.service';
import { ConfirmarEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/confirmar-escolha.service';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { LimiteItensService } from '@app/cart-delivery/pages/entrega-retirada/tipos/limite-itens.service';
import { taxaEntrega } from '@app/core/shared/taxa-entrega';
import { totalCompra } from '@app/core/shared/total-compra';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { PedirOQueFaltaService } from '@app/state/cart-checkout/compra-em-processo/criar/pedir-o-que-falta.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * The website's delivery page: delivery or pick-up, address, store, delivery type and time slot, and the purchase's
 * price.
 */
@Component({
  selector: 'qor-entrega-retirada-desktop-container',
  imports: [EntregaRetiradaDesktopComponent, SalvandoDirective],
  providers: [PagamentoService],
  templateUrl: './entrega-retirada-desktop.container.html',
})
export class EntregaRetiradaDesktopContainerComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  protected readonly aplicarEntrega = inject(AplicarEntregaService);
  protected readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepDoVisitante = inject(CepDoVisitanteService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  protected readonly confirmarEscolha = inject(ConfirmarEscolhaService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly limiteItensService = inject(LimiteItensService);
  private readonly pagamentoService = inject(PagamentoService);
  private readonly pedirOQueFaltaService = inject(PedirOQueFaltaService);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  protected readonly escolha = inject(EscolhaStore);
  protected readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  protected readonly tiposDoDestino = inject(TiposDoDestinoService);

  protected readonly cdsRetirada = toSignal(this.cdFacade.todosCds$, { initialValue: [] });
  protected readonly loadingEnderecos = toSignal(this.enderecoFacade.loading$, { initialValue: false });
  protected readonly loadingTipos = toSignal(this.tipoEntregaFacade.loading$, { initialValue: false });
  protected readonly tiposNaoLidos = toSignal(this.tipoEntregaFacade.naoLidos$, { initialValue: null });
  protected readonly tiposEntrega = toSignal(this.tipoEntregaFacade.tiposEntregas$, { initialValue: [] });
  protected readonly tipoEntregaSelecionado = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$);
  protected readonly horarioSelecionado = toSignal(this.tipoEntregaFacade.horarioSelecionado$);
  /**
   * True if the customer has chosen a new delivery type for the open purchase, but no time slot yet. Without a slot,
   * the payment page would go back to the earlier type. An autonomous store has no time slots.
   */
  private readonly faltaHorario = computed(() => {
    const compra = this.escolha.compra();
    return compra && !compra.loja_autonoma && this.tipoEntregaSelecionado() && !this.horarioSelecionado();
  });
  protected readonly taxaEntrega = computed(() => taxaEntrega(this.tipoEntregaSelecionado(), this.escolha.compra()));
  private readonly taxa = toSignal(this.compraEmProcessoFacade.taxaServico$);
  protected readonly descontos = toSignal(this.pagamentoService.compraEmProcessoDescontos$, { initialValue: [] });
  protected readonly totalDescontos = toSignal(this.pagamentoService.compraEmProcessoValorDescontos$, {
    initialValue: 0,
  });
  protected readonly isLoadingCompraEmProcesso = toSignal(this.compraEmProcessoFacade.loading$, {
    initialValue: false,
  });
  protected readonly criandoCompra = toSignal(this.compraEmProcessoFacade.criando$, { initialValue: false });
  private readonly carrinhoLido = toSignal(this.carrinhoItensFacade.lido$, { initialValue: false });
  protected readonly carrinhoNaoLido = toSignal(this.carrinhoItensFacade.naoLido$, { initialValue: false });
  private readonly totalCarrinho = toSignal(this.carrinhoItensFacade.itensAsProdutoCompra$.pipe(map(totalCompra)), {
    initialValue: 0,
  });
  private readonly origemDoProduto = inject(SelecaoCdFacade).origem;
  protected readonly produtoEspera = computed(() => this.origemDoProduto() !== null);
  /**
   * The price of the products in the open purchase, or else in the cart. The products of an open purchase are no longer
   * in the cart.
   */
  protected readonly totalCompra = computed(() => this.escolha.compra()?.valor_inicial ?? this.totalCarrinho());
  /** The service fee; null for an empty cart. */
  protected readonly taxaServico = computed(() => (this.totalCompra() ? this.taxa() : null));
  /** True until the price and its service fee are known. */
  protected readonly lendoPreco = computed(() => {
    if (!this.escolha.compra() && !this.carrinhoLido()) return true;
    // If the cart is empty, its products may be in an open purchase that is still being read.
    return this.totalCompra() ? !this.taxa() : this.isLoadingCompraEmProcesso();
  });

  private espera = Subscription.EMPTY;

  /**
   * Makes the purchase. But if the address or the store isn't confirmed yet, this press only confirms them, and the
   * customer has to press again.
   */
  protected irParaPagamento(): void {
    const { temEscolha, compra, isLogged } = this.escolha;
    const pagar = () => {
      if (!isLogged()) void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url } });
      else if (this.faltaHorario()) this.pedirOQueFaltaService.pedirEntrega(true);
      else this.compraEmProcessoFacade.criarCompra();
    };
    this.conhecerLogin(() => {
      if (!temEscolha() && (compra() || !isLogged())) pagar();
      else this.confirmarEscolha.confirmarSozinho(pagar);
    });
  }

  protected escolherTipo(tipo: TipoEntrega): void {
    this.limiteItensService.conferirLimite(tipo).subscribe((aceita) => {
      if (aceita) return this.tipoEntregaFacade.selectTipoEntrega(tipo.id);
      this.tipoEntregaFacade.resetTiposEntregaSelecionada();
      this.host.closest('.qor-page-content')?.scrollTo({ top: 0, behavior: 'smooth' });
    });
  }

  /** Opens the form for the address with this id, or for a new address if `id` is null. */
  protected abrirEndereco(id: number | null): void {
    this.conhecerLogin((isLogged) => {
      if (!isLogged) return this.cepDoVisitante.solicitar();
      if (id === null && !this.escolha.enderecoDeEntrega()) this.enderecoFacade.novoEnderecoDeEntrega();
      else this.enderecoFacade.selectEndereco(id);
      const acao = id === null ? 'novo' : 'editar';
      void this.router.navigate(['/entrega-retirada/endereco', acao], { queryParamsHandling: 'preserve' });
    });
  }

  /**
   * Calls `seguir` once it is known whether the customer is logged in, which takes a moment after a reload. If the
   * customer presses several buttons in this time, only the last press has an effect.
   */
  private conhecerLogin(seguir: (isLogged: boolean) => void): void {
    this.espera.unsubscribe();
    this.espera = this.clienteFacade.isLogged$
      .pipe(
        take(1),
        filter(() => this.sairDaEscolha.isInFront()),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(seguir);
  }
}
