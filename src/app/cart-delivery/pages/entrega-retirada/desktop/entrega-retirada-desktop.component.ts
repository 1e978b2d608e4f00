import { booleanAttribute, Component, input, output } from '@angular/core';
import { TabsEntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/tabs-entrega-retirada.component';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Desconto } from '@app/core/models/desconto';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** The wide page: the options beside what the purchase will cost. */
@Component({
  selector: 'qor-entrega-retirada-desktop',
  imports: [ButtonsModule, CardDetalhesCobrancaModule, TabsEntregaRetiradaComponent],
  templateUrl: './entrega-retirada-desktop.component.html',
  styleUrl: './entrega-retirada-desktop.component.scss',
})
export class EntregaRetiradaDesktopComponent extends OpcoesEntregaBaseDirective {
  readonly tiposEntrega = input<readonly TipoEntrega[]>([]);
  readonly totalCompra = input(0);
  readonly taxaEntrega = input<number | undefined>();
  readonly taxaServico = input<TaxaServico | null | undefined>(null);
  readonly descontos = input<readonly Desconto[]>([]);
  readonly totalDescontos = input(0);
  readonly isLoadingCompraEmProcesso = input(false, { transform: booleanAttribute });
  /** With the delivery that is chosen: another one would come too late. */
  readonly criandoCompra = input(false, { transform: booleanAttribute });
  /** The customer is here for a product that isn't in the cart yet: there is nothing to pay for. */
  readonly produtoEspera = input(false, { transform: booleanAttribute });

  readonly tipoEntregaChanged = output<TipoEntrega>();
  readonly criarCompraClicked = output();
  readonly continuarComprando = output();
  readonly editarEndereco = output<number>();
  readonly novoEndereco = output();
}
