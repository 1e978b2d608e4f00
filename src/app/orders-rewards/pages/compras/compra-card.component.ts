/*
 * Draws one purchase of a list as a button with its number, date, item count, status and tracking
 * mark. All of it derives from the `compra` input through computed signals, so a new input is
 * enough to update the card. With `showStatus` off, the status is left out and the line gets the
 * class `sem-status`.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { format } from 'date-fns';
import { Locale } from '@app/core/environment/locale';
import { type Compra } from '@app/core/models/compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { itens } from '@app/core/shared/unidades';
import { isRastreavel } from '@app/orders-rewards/compra-shared/rastreavel';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** The card is a button: the parent component listens to its `click`. */
@Component({
  selector: 'qor-compra-card',
  imports: [RippleModule],
  template: `
    <button type="button" class="qor-border" qorRipple>
      <b>Compra {{ compra().id }}</b>
      <span class="linha" [class.sem-status]="!showStatus()">
        <span><i class="icon-calendar_today" aria-hidden="true"></i> {{ data() }}</span>
        <span>
          @if (compra().total_itens) {
            <i class="icon-shopping_basket" aria-hidden="true"></i>
            {{ itens(compra().total_itens) }}
          }
        </span>
        @if (showStatus()) {
          <b [class]="getStatusColor()">{{ compra().status_cliente }}</b>
        }
      </span>
      @if (isRastreavel()) {
        <span class="rastreavel"><i class="icon-location_on" aria-hidden="true"></i> Compra Rastreável</span>
      }
    </button>
  `,
  styleUrl: './compra-card.component.scss',
})
export class CompraCardComponent {
  readonly compra = input.required<Compra>();
  readonly showStatus = input(true, { transform: booleanAttribute });

  private readonly locale = inject(Locale);
  /**
   * A template reaches only members of its class, so the imported function is exposed as a field.
   */
  protected readonly itens = itens;

  /** For example "18 Dez 2026". */
  protected readonly data = computed(() => {
    // A purchase without a date gives an empty text, as `format` would throw on a missing one. The
    // pattern has no `g` flag, so only the first lowercase letter is raised: "18 dez 2026" becomes
    // "18 Dez 2026".
    const { created } = this.compra();
    return created
      ? format(created, 'dd MMM yyyy', { locale: this.locale }).replace(/[a-z]/, (letra) => letra.toUpperCase())
      : '';
  });
  /**
   * Gives a CSS class, not a color. Any status other than finished or cancelled, even a missing
   * one, gets the primary color.
   */
  protected readonly getStatusColor = computed(() => {
    const { compra_status_id } = this.compra();
    if (compra_status_id === CompraStatus.FINALIZADA) return 'qor-color-success-text';
    return compra_status_id === CompraStatus.CANCELADA ? 'qor-color-error-main' : 'qor-color-primary-main';
  });
  protected readonly isRastreavel = computed(() => isRastreavel(this.compra()));
}
