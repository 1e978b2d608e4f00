/*
 * Declares what the desktop view of delivery and pick-up needs from its parent and what it reports
 * back. Data comes in through the inputs, choices leave through the outputs, and the class itself
 * neither loads nor saves anything. It builds on `OpcoesEntregaBaseDirective`, whose members it
 * inherits, so a change there also affects this view.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { TabsEntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/tabs-entrega-retirada.component';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Desconto } from '@app/core/models/desconto';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';

@Component({
  selector: 'qor-entrega-retirada-desktop',
  imports: [ButtonsModule, CardDetalhesCobrancaModule, NaoLidoComponent, TabsEntregaRetiradaComponent],
  templateUrl: './entrega-retirada-desktop.component.html',
  styleUrl: './entrega-retirada-desktop.component.scss',
})
export class EntregaRetiradaDesktopComponent extends OpcoesEntregaBaseDirective {
  readonly tiposEntrega = input<readonly TipoEntrega[]>([]);
  /**
   * With `booleanAttribute` the bare attribute in a template counts as true and the text "false"
   * as false. The other flags here follow the same rule.
   */
  readonly carrinhoNaoLido = input(false, { transform: booleanAttribute });
  /** True until the price of the purchase is known. */
  readonly lendoPreco = input(false, { transform: booleanAttribute });
  readonly totalCompra = input(0);
  /**
   * Undefined until the parent passes a fee, which keeps an unknown fee apart from a fee of 0.
   */
  readonly taxaEntrega = input<number | undefined>();
  readonly taxaServico = input<TaxaServico | null | undefined>(null);
  readonly descontos = input<readonly Desconto[]>([]);
  readonly totalDescontos = input(0);
  readonly isLoadingCompraEmProcesso = input(false, { transform: booleanAttribute });
  readonly criandoCompra = input(false, { transform: booleanAttribute });
  /**
   * True if the customer has pressed "+" on a product before choosing delivery or pick-up. After the choice on this
   * page, the product goes into the cart.
   */
  readonly produtoEspera = input(false, { transform: booleanAttribute });

  readonly lerCarrinho = output();
  /**
   * Carries the chosen type itself, so the parent needn't look it up in `tiposEntrega`.
   */
  readonly tipoEntregaChanged = output<TipoEntrega>();
  readonly criarCompraClicked = output();
  readonly continuarComprando = output();
  /**
   * Carries a number for the parent to work with, whereas `novoEndereco` has nothing to pass on.
   */
  readonly editarEndereco = output<number>();
  readonly novoEndereco = output();
}
