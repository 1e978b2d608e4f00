/*
 * Shows the coupons and the promotion code of a purchase and passes the customer's actions on to
 * the parent. The component keeps no choice of its own: it derives texts from its inputs and emits
 * what to remove, or that the customer wants to choose. The card changes only when the parent
 * sends new inputs.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { sumBy } from 'es-toolkit';
import { type Cupom } from '@app/core/models/cupom';
import { type CodigoPromocional } from '@app/core/models/desconto';
import { TipoCupom } from '@app/core/models/tabelas/tipo-cupom';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';

@Component({
  selector: 'qor-card-cupons-compra',
  imports: [ButtonsModule, CardModule],
  templateUrl: './card-cupons-compra.component.html',
  styleUrl: './cards.scss',
})
export class CardCuponsCompraComponent {
  readonly cupons = input<Cupom[]>([]);
  readonly editable = input(true, { transform: booleanAttribute });
  readonly codigoPromocional = input<CodigoPromocional | null>(null);

  readonly escolherClick = output();
  readonly removerClick = output<Cupom>();
  readonly removerCodigoPromocionalClick = output<string>();

  /**
   * Once a coupon is chosen, a press on the card itself no longer opens the choice; `button` then
   * has a text, if the card is editable.
   */
  protected readonly isRippleDisabled = computed(() => !this.editable() || this.cupons().length > 0);
  protected readonly codigo = computed(() => this.codigoPromocional()?.codigo);
  /**
   * A promotion code is enough for the text, even if the card isn't editable. Coupons count only
   * on an editable card.
   */
  protected readonly button = computed(() =>
    (this.editable() && this.cupons().length) || this.codigo() ? 'Adicionar Cupom' : '',
  );
  /**
   * The first discount decides the format for the whole code. Fixed discounts of 5 and 3 give
   * `dinheiro(8)`; a single percentage with `valor` 10 and `total` 4.5 gives `dinheiro(4.5)`
   * followed by "(10%)".
   */
  protected readonly codigoPromocionalValor = computed(() => {
    const descontos = this.codigoPromocional()?.descontosCodigoPromocional ?? [];
    const [primeiro] = descontos;
    if (!primeiro) return '';
    const valor = sumBy(descontos, (desconto) => desconto.valor);
    if (primeiro.desconto !== TipoCupom.PORCENTAGEM) return dinheiro(valor);
    const total = sumBy(descontos, (um) => (um.desconto === TipoCupom.PORCENTAGEM ? (um.total ?? 0) : 0));
    return `${dinheiro(total)} (${valor}%)`;
  });

  /**
   * The order of the checks matters: a coupon with a `cupom_motivo` shows its `valor` even if it
   * has no `tipo_desconto`. For other coupons `valor` may be a percentage, so the money comes from
   * `total`, or 0 if that is missing.
   */
  protected valorDoCupom({ cupom_motivo, tipo_desconto, desconto, valor, total }: Cupom): string {
    if (cupom_motivo) return dinheiro(valor);
    if (!tipo_desconto) return '';
    return desconto === TipoCupom.PORCENTAGEM ? `${dinheiro(total ?? 0)} (${valor}%)` : dinheiro(total ?? 0);
  }

  protected handleCardClick(): void {
    if (!this.isRippleDisabled()) this.escolherClick.emit();
  }

  protected remover(event: Event, cupom: Cupom): void {
    event.stopPropagation();
    this.removerClick.emit(cupom);
  }

  protected removerCodigo(event: Event): void {
    // With a code but no coupons, an editable card still reacts to presses. If this event bubbled
    // up to the card, removing the code could also open the choice of coupons.
    event.stopPropagation();
    this.removerCodigoPromocionalClick.emit(this.codigo() ?? '');
  }
}
