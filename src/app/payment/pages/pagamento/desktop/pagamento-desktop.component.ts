/*
 * Wide layout of the payment page. The purchase, its sums and the cashback limits come in as
 * inputs, and the customer's actions go out as outputs, so the parent keeps the state and does the
 * work. Control also runs the other way: the parent calls `preparar`, which hands the call down to
 * the payment options inside this view and passes their answer back.
 */
import { booleanAttribute, Component, input, output, viewChild } from '@angular/core';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { EtapasCompraComponent } from '@app/checkout/etapas/etapas-compra.component';
import { type CompraEmProcesso, type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Desconto } from '@app/core/models/desconto';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { CashbackNaoLidoComponent } from '@app/payment/pages/pagamento/cashback-nao-lido.component';
import { CreditoOpcaoPagamentoSkeletonComponent } from '@app/payment/pages/pagamento/desktop/credito-opcao-pagamento-skeleton.component';
import { OpcoesPagamentoComponent } from '@app/payment/pages/pagamento/desktop/opcoes-pagamento.component';
import { ONLINE_BLOQUEADO } from '@app/payment/pages/pagamento/finalizacao';

@Component({
  selector: 'qor-pagamento-desktop',
  imports: [
    CardDetalhesCobrancaModule,
    CashbackNaoLidoComponent,
    CreditoOpcaoPagamentoSkeletonComponent,
    EtapasCompraComponent,
    OpcoesPagamentoComponent,
    SalvandoDirective,
  ],
  templateUrl: './pagamento-desktop.component.html',
  styleUrl: './pagamento-desktop.component.scss',
})
export class PagamentoDesktopComponent {
  readonly compraEmProcesso = input<CompraEmProcesso | null>();
  readonly taxaEntrega = input(0);
  readonly valorAlteracoes = input(0);
  readonly totalCompra = input(0);
  readonly valorAcrescimos = input<number>();
  readonly valorDescontos = input(0);
  readonly descontos = input<Desconto[]>([]);
  readonly exibeCashback = input<boolean | undefined>(false);
  readonly saldoCashback = input<number | null>();
  readonly valorMinimoCashback = input<number | null>();
  readonly taxaServico = input<TaxaServico | null>(null);
  /**
   * With `booleanAttribute`, a bare attribute in a template counts as true, while null, undefined
   * and the text "false" count as false.
   */
  readonly disablePagamentoButton = input(false, { transform: booleanAttribute });
  readonly enviando = input(false, { transform: booleanAttribute });
  readonly onlineBloqueado = input(false, { transform: booleanAttribute });

  readonly changedValorUtilizadoCashback = output<number>();
  readonly concluirCompraClicked = output();
  readonly continuarComprando = output();

  /**
   * A template reaches only members of its class, so the imported constant needs this field.
   */
  protected readonly ONLINE_BLOQUEADO = ONLINE_BLOQUEADO;

  /**
   * Undefined as long as the view contains no `OpcoesPagamentoComponent`.
   */
  private readonly opcoes = viewChild(OpcoesPagamentoComponent);

  /**
   * Returns false if the payment options aren't rendered, so a missing child gives the caller the
   * same answer as a child that refuses.
   */
  preparar(): boolean {
    return this.opcoes()?.preparar() ?? false;
  }
}
