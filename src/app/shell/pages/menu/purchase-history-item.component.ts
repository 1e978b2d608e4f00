/*
 * Draws the purchase as a single button, or nothing while there is no purchase. The delivery line
 * needs a delivery date, and joins the day from `dayOfWeek` with the date and time from `quando`.
 * The button has no click handler in this template, so a parent listens on the host, which the
 * click reaches by bubbling.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { format } from 'date-fns';
import { Locale } from '@app/core/environment/locale';
import { type Compra } from '@app/core/models/compra';
import { DayOfWeekPipe } from '@app/shell/pages/menu/day-of-week.pipe';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A card with a purchase that isn't delivered yet. */
@Component({
  selector: 'qor-purchase-history-item',
  imports: [DayOfWeekPipe, RippleModule],
  template: `
    @if (compra(); as compra) {
      <button type="button" class="card" qorRipple rippleBorderRadius="6px">
        <span class="row">
          <span class="number"><b>Compra</b> n° {{ compra.id }}</span>
          <b class="status">{{ compra.status_cliente }}</b>
        </span>
        @if (compra.data_entrega; as entrega) {
          <span class="delivery"><b>Entrega prevista:</b> {{ entrega | dayOfWeek }}, {{ quando() }}</span>
        }
      </button>
    }
  `,
  styleUrl: './purchase-history-item.component.scss',
  host: { '[class.single]': 'isSingle()' },
})
export class PurchaseHistoryItemComponent {
  private readonly locale = inject(Locale);

  readonly compra = input<Pick<Compra, 'id' | 'status_cliente' | 'data_entrega'>>();
  readonly isSingle = input(false, { transform: booleanAttribute });

  /**
   * Gives, for example, "05/03 às 14:30". The single quotes mark "às" as plain text; without them
   * `format` would read the "s" as seconds. The check comes first because `format` throws if it
   * gets no valid date.
   */
  protected readonly quando = computed(() => {
    const entrega = this.compra()?.data_entrega;
    return entrega ? format(entrega, "dd/MM 'às' HH:mm", { locale: this.locale }) : '';
  });
}
