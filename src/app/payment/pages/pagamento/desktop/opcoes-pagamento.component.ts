import {
  Component,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { partition } from 'es-toolkit';
import { CARTOES, type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';
import { PagamentoCuponsComponent } from '@app/payment/pages/pagamento/cupons/pagamento-cupons.component';
import { CreditoOpcaoPagamentoSkeletonComponent } from '@app/payment/pages/pagamento/desktop/credito-opcao-pagamento-skeleton.component';
import { CreditoOpcaoPagamentoComponent } from '@app/payment/pages/pagamento/desktop/credito-opcao-pagamento.component';
import { EntregaOpcaoPagamentoComponent } from '@app/payment/pages/pagamento/desktop/entrega-opcao-pagamento.component';
import { FormasOpcaoPagamentoComponent } from '@app/payment/pages/pagamento/desktop/formas-opcao-pagamento.component';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';
import { TabGroupDesktopComponent } from '@app/ui-kit/tabs/tab-group-desktop.component';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

/** Icons on a computer, for types that `CARTOES` lacks or shows differently on a phone. */
const ICONES: Partial<Record<TipoPagamento, string>> = {
  debito: 'icon-credit_card',
  carteira_digital: 'icon-pix',
  cartao_da_loja: 'icon-card_membership',
};

/** Shows a tab for each way to pay online, and a tab for paying on delivery. */
@Component({
  selector: 'qor-opcoes-pagamento',
  imports: [
    CreditoOpcaoPagamentoComponent,
    CreditoOpcaoPagamentoSkeletonComponent,
    EntregaOpcaoPagamentoComponent,
    FormasOpcaoPagamentoComponent,
    NaoLidoComponent,
    PagamentoCuponsComponent,
    SkeletonModule,
    TabsModule,
  ],
  templateUrl: './opcoes-pagamento.component.html',
  styleUrl: './opcoes-pagamento.component.scss',
})
export class OpcoesPagamentoComponent {
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);

  readonly totalCompra = input(0);

  private readonly pagamentos = toSignal(this.formaPagamentosFacade.pagamentos$);
  protected readonly formasNaoLidas = toSignal(this.formaPagamentosFacade.naoLidas$, { initialValue: false });
  private readonly pagamentosOnline = toSignal(this.formaPagamentosFacade.pagamentosOnline$);
  private readonly removerPrepagos = toSignal(this.formaPagamentosFacade.removerPrePagos$);
  private readonly isBuscandoCartoes = toSignal(inject(CartaoFacade).loading$, { initialValue: false });
  /**
   * True until payment methods and saved cards are read for the first time. Stays false during later requests, because
   * placeholders would remove what the customer has typed.
   */
  protected readonly isLoading = linkedSignal<boolean, boolean>({
    source: () => !this.pagamentos() || this.isBuscandoCartoes(),
    computation: (isLoading, anterior) => isLoading && (anterior?.value ?? true),
  });
  protected readonly semValorPendente = computed(() => this.totalCompra() <= 0);
  /**
   * The tabs for paying online, beginning with the tabs that the customer can use. Empty if the customer can use none
   * of these tabs.
   */
  protected readonly tiposPagamentoOnline = computed(() => {
    const grupo = this.pagamentosOnline();
    const tipos = (grupo?.ativo && !this.removerPrepagos() ? grupo.tipos : []).map(({ titulo, label, disponiveis }) => {
      const cartao = CARTOES.find(({ tipo }) => tipo === titulo);
      const icone = ICONES[titulo] ?? cartao?.icone ?? '';
      const carteiras = titulo === 'carteira_digital' ? disponiveis : [];
      const disponivel = (cartao ? disponiveis : carteiras).length > 0;
      return { titulo, label: label ?? '', icone, cartao: cartao?.tipo, carteiras, disponivel };
    });
    const [aceitos, outros] = partition(tipos, ({ disponivel }) => disponivel);
    return aceitos.length ? [...aceitos, ...outros] : [];
  });
  private readonly semOnline = computed(() => this.tiposPagamentoOnline().length === 0);
  protected readonly temEntrega = computed(() => Boolean(this.pagamentos()?.entrega.todos_pagamentos?.length));

  private readonly grupo = viewChild(TabGroupDesktopComponent);
  private readonly cartoes = viewChildren(CreditoOpcaoPagamentoComponent);
  private readonly entrega = viewChild(EntregaOpcaoPagamentoComponent);

  constructor() {
    // If the customer can't pay online, the first tab is disabled: open the second tab, for paying on delivery.
    effect(() => {
      const primeira = this.semOnline() ? 1 : 0;
      untracked(() => this.grupo()?.translate(primeira));
    });
  }

  protected tentarDeNovo(): void {
    this.formaPagamentosFacade.getFormaPagamentos();
  }

  /**
   * Stores what the customer has typed in the open tab. Returns false if something is missing: the fields then show a
   * message.
   */
  preparar(): boolean {
    if (!this.tipoAberto()) return this.entrega()?.preparar() ?? true;
    return this.painelDeCartao()?.preparar() ?? true;
  }

  protected onTabChange(): void {
    this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    this.painelDeCartao()?.retomar();
  }

  private tipoAberto() {
    return this.tiposPagamentoOnline()[this.grupo()?.selectedIndex ?? 0];
  }

  private painelDeCartao(): CreditoOpcaoPagamentoComponent | undefined {
    return this.cartoes().find((um) => um.tipo() === this.tipoAberto()?.cartao);
  }
}
