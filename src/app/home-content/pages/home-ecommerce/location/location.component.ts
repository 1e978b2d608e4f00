/*
 * Draws one address line for a shop page: a label that says what the address is for, and a button
 * that holds the address. Two computed values turn the inputs into the wording and the icon, so
 * the parent passes plain facts. A click changes nothing here: it is emitted, and the parent
 * decides what follows. While `isLoading` is set, two grey bars replace both the label and the
 * button.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** Shows the delivery address, or the address for a pick-up, on a button that changes it. */
@Component({
  selector: 'qor-location',
  imports: [SkeletonModule],
  template: `
    @if (isLoading()) {
      <ng-container *qorSkeleton="true; width: '120px'; height: '14px'" />
      <ng-container *qorSkeleton="true; width: '206px'; height: '24px'; className: ['mt-2']" />
    } @else {
      <span class="label">{{ label() }}</span>
      <button type="button" (click)="enderecoClick.emit()">
        <i
          aria-hidden="true"
          [class]="'qor-color-' + color() + ' ' + (isRetirada() ? 'icon-store_mall' : 'icon-location_on')"
        ></i>
        <b>{{ endereco() }}</b>
        <i aria-hidden="true" [class]="'icon-expand_more qor-color-' + color()"></i>
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 0.5rem 0.938rem 0.75rem;
    }

    .label {
      display: block;
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
      line-height: 1.375rem;
    }

    button {
      position: relative;
      display: flex;
      max-width: 100%;
      min-height: 1.5rem;
      align-items: center;
      font-size: 0.875rem;
      gap: 0.25rem;

      /* Enlarges the area that can be pressed beyond the visible button. */
      &::after {
        position: absolute;
        inset: -0.625rem;
        content: '';
      }
    }

    b {
      overflow: hidden;
      font-weight: 600;
      text-overflow: ellipsis;
      white-space: nowrap;
    }

    i {
      font-size: 1.125rem;
    }
  `,
})
export class LocationComponent {
  /**
   * True if it isn't bound, so the pick-up wording is the default. A bare attribute also counts as
   * true, the string 'false' as false.
   */
  readonly retiradaLoja = input(true, { transform: booleanAttribute });
  readonly isLojaAutonoma = input(false, { transform: booleanAttribute });
  readonly endereco = input<string | null>('');
  /** The name of the selected store, if it doesn't deliver to `endereco`. */
  readonly lojaSemEntrega = input('');
  /**
   * The end of a CSS class name: 'error' gives both icons `qor-color-error`.
   */
  readonly color = input('error');
  readonly isLoading = input(false, { transform: booleanAttribute });

  readonly enderecoClick = output();

  protected readonly isRetirada = computed(() => this.retiradaLoja() || this.isLojaAutonoma());
  /**
   * Pick-up is tested first, so `lojaSemEntrega` has no effect there. For a delivery, 'Centro'
   * gives 'Centro não entrega no endereço:'.
   */
  protected readonly label = computed(() => {
    if (this.isRetirada()) return 'Retirar na Loja:';
    return this.lojaSemEntrega() ? `${this.lojaSemEntrega()} não entrega no endereço:` : 'Entregar no endereço:';
  });
}
