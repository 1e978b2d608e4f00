/*
 * Writes a formatted price, a slash and the unit. The other inputs only choose the look, through
 * classes on the host: a coloured tag by default, or plain grey text.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/** The price of one unit, for comparing: "R$ 8,90/kg". */
@Component({
  selector: 'qor-produto-preco-unidade',
  template: `{{ valor() }}/{{ siglaUnidade() }}`,
  styles: `
    :host {
      margin-left: 0.375rem;
      font-size: 0.75rem;
      white-space: nowrap;
    }

    :host(.no-margin) {
      margin-left: 0;
    }

    :host(.phone) {
      font-size: 0.6875rem;
    }

    :host(.tag) {
      padding: 0.125rem 0.375rem;
      border-radius: 5px;
      background: color-mix(in srgb, var(--qor-color-primary-main) 12%, transparent);
      color: var(--qor-color-primary-main);
    }

    :host(.grey) {
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
    }
  `,
  host: {
    '[class.tag]': 'isTag() && !textSmallGrey()',
    '[class.grey]': 'textSmallGrey()',
    '[class.no-margin]': 'noMargin()',
    '[class.phone]': 'isPhone',
  },
})
export class ProdutoPrecoUnidadeComponent {
  readonly preco = input.required<number>();
  /**
   * Written exactly as given, so it can include a quantity: "5L" gives "R$ 1,55/5L".
   */
  readonly siglaUnidade = input.required<string>();
  readonly isTag = input(true, { transform: booleanAttribute });
  /**
   * Wins over `isTag`, which is true by default, so a caller who wants grey text need not switch
   * the tag off.
   */
  readonly textSmallGrey = input(false, { transform: booleanAttribute });
  readonly noMargin = input(false, { transform: booleanAttribute });

  /**
   * Read once, while the component is created, and not in a computed: a later change of layout
   * leaves the class as it was.
   */
  protected readonly isPhone = !inject(LayoutUtilsService).isDesktop();
  protected readonly valor = computed(() => dinheiro(this.preco()));
}
