/*
 * Shows the number of items, a label and the total in one wide button, and passes a press on to
 * the parent. It decides nothing itself: the parent chooses label and colour and acts on
 * `resumeClick`. Both computed texts follow their inputs, so a changed cart redraws them without
 * further calls.
 */
import { Component, computed, input, output } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { itens } from '@app/core/shared/unidades';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/**
 * The button below the cart: "Finalizar Compra", or "Continuar Comprando" if the cart doesn't reach the minimum
 * purchase.
 */
@Component({
  selector: 'qor-resume',
  imports: [RippleModule],
  template: `
    <button
      type="button"
      qorRipple
      rippleBorderRadius="5px"
      [rippleColor]="'color-' + color() + '-contrast'"
      [class]="color()"
      (click)="resumeClick.emit()"
    >
      <span>{{ quantidade() }}</span>
      <b>{{ label() }}</b>
      <span>{{ total() }}</span>
    </button>
  `,
  styles: `
    button {
      display: flex;
      width: 100%;
      min-height: 3.25rem;
      flex-wrap: wrap;
      align-items: center;
      justify-content: center;
      padding: 0.25rem 1rem;
      border-radius: 5px;
      background: var(--qor-color-primary-main);
      color: var(--qor-color-primary-contrast);
      font-size: 0.875rem;
      gap: 0.5rem;

      @media (max-width: 359px) {
        padding-inline: 0.75rem;
        font-size: 0.75rem;
      }

      @media (hover: hover) {
        &:hover {
          background: var(--qor-color-primary-darken);
        }
      }
    }

    .error {
      background: var(--qor-color-error-main);
      color: var(--qor-color-error-contrast);

      @media (hover: hover) {
        &:hover {
          background: var(--qor-color-error-darken);
        }
      }
    }

    span {
      white-space: nowrap;
    }

    /* Breaks the label into two lines first. If the phone's letters are still too large, the total gets its own row. */
    b {
      width: min-content;
      flex-grow: 1;
      font-size: clamp(0.8125rem, 3.85vw, 1rem);
      text-align: center;
    }
  `,
})
export class ResumeComponent {
  readonly label = input.required<string>();
  /**
   * Serves as the button's CSS class and as part of the ripple's colour name: "error" gives
   * `color-error-contrast`. Only "error" has a rule of its own; "primary" keeps the button's base
   * colours.
   */
  readonly color = input<'primary' | 'error'>('primary');
  readonly itens = input(0);
  readonly valor = input(0);

  /**
   * Fires for either colour, as the button is never disabled.
   */
  readonly resumeClick = output();

  /**
   * `this.itens` is the input, while the bare `itens` is the imported function that words the
   * number. Zero gets its own text.
   */
  protected readonly quantidade = computed(() => (this.itens() ? itens(this.itens()) : 'Sem itens'));
  protected readonly total = computed(() => dinheiro(this.valor()));
}
