import { booleanAttribute, Component, computed, inject, input, output, signal } from '@angular/core';
import { sumBy } from 'es-toolkit';
import { CardDetalhesCobrancaSkeletonComponent } from '@app/checkout/cards/cobranca/card-detalhes-cobranca-skeleton.component';
import {
  CardResumoProdutosDesktopComponent,
  type ProdutoCobranca,
} from '@app/checkout/cards/cobranca/card-resumo-produtos-desktop.component';
import { CardCashbackDesktopComponent } from '@app/checkout/cards/cobranca/cashback/card-cashback-desktop.component';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Desconto } from '@app/core/models/desconto';
import { MotivoDesconto } from '@app/core/models/tabelas/motivo-desconto';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ValorFretePipe } from '@app/core/shared/pipes/valor-frete.pipe';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';

interface Linha {
  nome: string;
  valor: string;
  /** True if this line saves the customer money. */
  favoravel?: boolean;
  valorAnterior?: string | false;
  icone?: string;
  explicacao?: string | null | undefined;
}

const reducao = (nome: string, valor: number | null): Linha => ({
  nome,
  valor: `- ${dinheiro(valor ?? 0)}`,
  favoravel: true,
});

/**
 * Shows what a purchase costs, line by line. The card subtracts `valorDescontos` from the total, but shows `descontos`
 * in the lines: callers must pass the same discounts in both inputs.
 */
@Component({
  selector: 'qor-card-detalhes-cobranca',
  imports: [
    ButtonsModule,
    CardCashbackDesktopComponent,
    CardDetalhesCobrancaSkeletonComponent,
    CardModule,
    CardResumoProdutosDesktopComponent,
  ],
  providers: [ValorFretePipe],
  templateUrl: './card-detalhes-cobranca.component.html',
  styleUrl: './card-detalhes-cobranca.component.scss',
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class CardDetalhesCobrancaComponent {
  readonly valorCompra = input<number | null>();
  /** By how much the store has changed the price since the purchase was made; negative if the price has fallen. */
  readonly valorAlteracoes = input<number | null | undefined>(0);
  /** Undefined or null until the delivery fee is known: the card then shows "a calcular". */
  readonly taxaEntrega = input<number | null | undefined>(0);
  readonly taxaEntregaAnterior = input<number | null>();
  /** If true, the card hides the delivery fee: an autonomous store doesn't deliver. */
  readonly isLojaAutonoma = input(false, { transform: booleanAttribute });
  readonly taxaServico = input<TaxaServico | null | undefined>(null);
  readonly valorDescontos = input<number | null>();
  readonly descontos = input<readonly Desconto[] | null>();
  readonly valorAcrescimos = input<number | null>();

  readonly title = input('');
  readonly showIcon = input(true, { transform: booleanAttribute });
  readonly cardBasicBorder = input(true, { transform: booleanAttribute });
  readonly accordion = input(false, { transform: booleanAttribute });
  readonly expanded = input(true, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  /** All inputs below are used only on wide screens. */
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly confirmButtonText = input('');
  readonly disablePagamentoButton = input(false, { transform: booleanAttribute });
  readonly showContinuarComprando = input(false, { transform: booleanAttribute });
  /** The products of a finished purchase. The card shows them instead of the confirm button. */
  readonly produtos = input<readonly ProdutoCobranca[] | null>(null);
  readonly showCashback = input(true, { transform: booleanAttribute });
  readonly editable = input(false, { transform: booleanAttribute });
  readonly saldoCashback = input<number | null>();
  readonly totalCompra = input<number | null>();
  readonly valorMinimoCashback = input(0.01);

  readonly irParaPagamento = output<void>();
  readonly continuarComprando = output<void>();
  readonly novaCompra = output<void>();
  /** Emits the cashback that the customer wants to use, in reais; 0 when the customer switches cashback off. */
  readonly changedValorUtilizadoCashback = output<number>();

  protected readonly disclaimer = signal(false);

  private readonly valorFrete = inject(ValorFretePipe);

  private readonly subtotal = computed(
    () =>
      (this.valorCompra() || 0) +
      (this.taxaEntrega() || 0) +
      (this.taxaServico()?.valor_taxa || 0) +
      (this.valorAcrescimos() || 0) +
      (this.valorAlteracoes() || 0),
  );
  protected readonly total = computed(() => {
    const descontos = this.valorDescontos();
    return dinheiro(descontos ? Math.max(this.subtotal() - descontos, 0) : this.subtotal());
  });

  protected readonly cashback = computed(() => this.descontoDe(MotivoDesconto.MOTIVO_CASHBACK));
  private readonly fidelidade = computed(() => this.descontoDe(MotivoDesconto.MOTIVO_FIDELIDADE));
  /** The sum of all discounts except cashback and loyalty discount. Null if that sum is 0. */
  protected readonly descontosSimples = computed(() => {
    const { MOTIVO_CASHBACK, MOTIVO_FIDELIDADE } = MotivoDesconto;
    const soma = sumBy(this.descontos() ?? [], ({ motivo, valor }) =>
      motivo === MOTIVO_CASHBACK || motivo === MOTIVO_FIDELIDADE ? 0 : valor,
    );
    return soma > 0 ? soma : null;
  });

  protected readonly linhas = computed(() => {
    const taxaServico = this.taxaServico();
    const taxaEntrega = this.taxaEntrega();
    const taxaAnterior = this.taxaEntregaAnterior();
    const mudouTaxa = Boolean(taxaAnterior) && taxaAnterior !== taxaEntrega;
    const acrescimos = this.valorAcrescimos() || 0;
    const alteracoes = this.valorAlteracoes() || 0;

    const linhas: (Linha | false)[] = [
      { nome: 'Compra', valor: dinheiro(this.valorCompra() || 0) },
      taxaServico != null &&
        taxaServico.valor_taxa !== null && {
          nome: 'Taxa de Serviço',
          valor: taxaServico.valor_taxa > 0 ? dinheiro(taxaServico.valor_taxa) : 'Grátis',
          explicacao: taxaServico.mensagem,
        },
      !this.isLojaAutonoma() && {
        nome: 'Taxa de Frete',
        valor: this.valorFrete.transform(taxaEntrega),
        valorAnterior: mudouTaxa && this.valorFrete.transform(taxaAnterior),
        favoravel: mudouTaxa || taxaEntrega === 0,
      },
      acrescimos !== 0 && { nome: 'Acréscimos', valor: dinheiro(acrescimos) },
      alteracoes > 0 && { nome: 'Alterações', valor: dinheiro(alteracoes) },
      alteracoes < 0 && reducao('Alterações', -alteracoes),
      { nome: 'Subtotal', valor: dinheiro(this.subtotal()) },
      this.descontosSimples() !== null && reducao('Descontos', this.descontosSimples()),
      this.cashback() !== null && reducao('Saldo Cashback', this.cashback()),
      this.fidelidade() !== null && {
        ...reducao('Desconto por Fidelidade', this.fidelidade()),
        icone: 'icon-discount_price',
      },
    ];
    return linhas.filter((linha) => linha !== false);
  });

  protected clickDisclaimer(): void {
    this.disclaimer.update((aberto) => !aberto);
  }

  private descontoDe(motivo: MotivoDesconto): number | null {
    return this.descontos()?.find((desconto) => desconto.motivo === motivo)?.valor ?? null;
  }
}
