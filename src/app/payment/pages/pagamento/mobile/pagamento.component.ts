import { booleanAttribute, Component, DestroyRef, inject, input, linkedSignal, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { CardPagamentoComponent } from '@app/checkout/cards/pagamento/card-pagamento.component';
import { ModalTrocoService } from '@app/checkout/cards/pagamento/modal-troco.service';
import { CardResumoProdutosComponent } from '@app/checkout/cards/resumo/card-resumo-produtos.component';
import { ModalResumoProdutosComponent } from '@app/checkout/cards/resumo/modal-resumo-produtos.component';
import { type CompraEmProcesso, type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Cupom } from '@app/core/models/cupom';
import { type CodigoPromocional, type Desconto } from '@app/core/models/desconto';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { ModalService } from '@app/core/overlays/modal.service';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { CashbackNaoLidoComponent } from '@app/payment/pages/pagamento/cashback-nao-lido.component';
import { ONLINE_BLOQUEADO } from '@app/payment/pages/pagamento/finalizacao';
import { CardCashbackComponent } from '@app/payment/pages/pagamento/mobile/card-cashback.component';
import { CardCuponsCompraComponent } from '@app/payment/pages/pagamento/mobile/card-cupons-compra.component';
import { CardOpcaoFaturamentoComponent } from '@app/payment/pages/pagamento/mobile/card-opcao-faturamento.component';
import { ModalCvvComponent } from '@app/payment/pages/pagamento/mobile/modal-cvv.component';
import { ModalNumeroParcelasComponent } from '@app/payment/pages/pagamento/mobile/modal-numero-parcelas.component';
import { type OpcaoParcela } from '@app/payment/totais/opcoes-parcela';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The payment page on a phone. If the customer pays with a saved card, asks for installments and security code first.
 */
@Component({
  selector: 'qor-pagamento',
  imports: [
    ButtonsModule,
    CardCashbackComponent,
    CardCuponsCompraComponent,
    CardDetalhesCobrancaModule,
    CardOpcaoFaturamentoComponent,
    CardPagamentoComponent,
    CardResumoProdutosComponent,
    CashbackNaoLidoComponent,
    SalvandoDirective,
    ScreenTitleModule,
    SkeletonModule,
  ],
  templateUrl: './pagamento.component.html',
  styleUrl: './pagamento.component.scss',
  host: { class: 'qor-page-frame' },
})
export class PagamentoComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly modalService = inject(ModalService);

  readonly compraEmProcesso = input<CompraEmProcesso | null>();
  readonly produtosComDesconto = input<ProdutoCompra[]>([]);
  readonly pagamentos = input<CompraPagamento[]>([]);
  readonly totalCompra = input(0);
  readonly valorTroco = input(0);
  readonly parcelas = input<OpcaoParcela[]>([]);
  readonly cartaoSelecionadoId = input<number | null>(null);
  readonly saldoCashback = input<number | null>();
  readonly valorMinimoCashback = input(0);
  readonly cashbackEmUso = input(0);
  readonly cuponsSelecionados = input<Cupom[]>([]);
  readonly codigoPromocional = input<CodigoPromocional | null>(null);
  readonly exibirOpcoesFaturamento = input(false, { transform: booleanAttribute });
  readonly opcoesFaturamento = input<TipoFiscal | null>(null);
  readonly opcaoFaturamento = input<TipoFiscal | null>(null);
  readonly taxaEntrega = input(0);
  /** The delivery fee before the discount of a promotion code. */
  readonly taxaEntregaAnterior = input(0);
  readonly valorAlteracoes = input(0);
  readonly descontos = input<Desconto[]>([]);
  readonly valorDescontos = input(0);
  readonly valorAcrescimos = input<number>();
  readonly taxaServico = input<TaxaServico | null>();
  readonly carregando = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  readonly enviando = input(false, { transform: booleanAttribute });
  readonly atualizando = input(false, { transform: booleanAttribute });
  readonly excedeuLimiteTentativas = input(false, { transform: booleanAttribute });

  readonly removerCupomSelecionado = output<Cupom>();
  readonly changedOpcaoFaturamento = output<TipoFiscal>();
  /** Emits the total that the page showed when the customer pressed "Finalizar Compra". */
  readonly finalizarCompraClick = output<number>();
  readonly changedValorUtilizadoCashback = output<number>();
  readonly alterarTrocoValue = output<number>();
  readonly removerCodigoPromocionalClick = output<string>();
  readonly voltarClick = output();
  readonly selecionarParcelaClick = output<OpcaoParcela>();
  readonly cvvValueChange = output<string>();

  protected readonly ONLINE_BLOQUEADO = ONLINE_BLOQUEADO;
  /**
   * True until the data for the whole page is read for the first time. The page shows placeholders meanwhile, because
   * parts that appear later would push other parts down.
   */
  protected readonly esperaCards = linkedSignal<boolean, boolean>({
    source: this.carregando,
    computation: (carregando, anterior) => carregando && (anterior?.value ?? true),
  });

  /**
   * The number of installments that the customer has chosen on this page. Undefined after a change of the payment
   * method.
   */
  private parcelasVistas: number | undefined;

  constructor() {
    inject(ModalTrocoService)
      .valorTrocoEventEmitter.pipe(takeUntilDestroyed())
      .subscribe((valor) => this.alterarTrocoValue.emit(valor));
  }

  protected handleAlterarPagamento(): void {
    this.parcelasVistas = undefined;
    void this.router.navigateByUrl('/pagamento/forma-pagamento');
  }

  protected escolherCupons(): void {
    void this.router.navigateByUrl('/pagamento/cupons');
  }

  protected verItens(): void {
    this.modalService.openModal(ModalResumoProdutosComponent)?.setInput('produtos', this.produtosComDesconto());
  }

  /**
   * If the customer pays with a saved card, asks for the installments first, unless they were chosen on this page. Also
   * asks if the total no longer allows the chosen installments.
   */
  protected finalizarCompra(): void {
    const isSalvo = this.cartaoSelecionadoId() !== null;
    const mostradas = this.pagamentos()[0]?.parcelas;
    const escolhidas = this.parcelasVistas ?? (isSalvo ? undefined : mostradas);
    const pagar = (devido: number) => (isSalvo ? this.openModalCVV(devido) : this.finalizarCompraClick.emit(devido));
    if (escolhidas === mostradas || !this.parcelas().length) pagar(this.totalCompra());
    else this.openModalParcelas(undefined, ({ info }) => pagar(info));
  }

  /**
   * Lets the customer choose other installments. "Finalizar Compra" then doesn't ask for them again, even if the
   * customer closes the modal.
   */
  protected alterarParcelas(parcelas: number): void {
    this.parcelasVistas = parcelas;
    this.openModalParcelas(parcelas);
  }

  private openModalParcelas(parcelaSelecionada?: number, depois?: (parcela: OpcaoParcela) => void): void {
    const modal = this.modalService.openModal(ModalNumeroParcelasComponent, { bottom: true });
    modal?.setInput('parcelas', this.parcelas());
    modal?.setInput('parcelaSelecionada', parcelaSelecionada);
    modal?.instance.selecionarParcela.subscribe(async (parcela) => {
      this.parcelasVistas = Number(parcela.value);
      this.selecionarParcelaClick.emit(parcela);
      await this.modalService.clearModal();
      if (!this.destroyRef.destroyed) depois?.(parcela);
    });
  }

  /** The modal must be closed before the payment, because the payment may open another modal. */
  private openModalCVV(devido: number): void {
    this.modalService.openModal(ModalCvvComponent, { bottom: true })?.instance.cvvChange.subscribe(async (cvv) => {
      this.cvvValueChange.emit(cvv);
      await this.modalService.clearModal();
      if (!this.destroyRef.destroyed) this.finalizarCompraClick.emit(devido);
    });
  }
}
