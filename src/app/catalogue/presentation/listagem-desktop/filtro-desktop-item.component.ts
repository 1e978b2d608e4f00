/*
 * Shows one filter group as checkboxes or radio buttons and folds it when it has too many visible
 * options. It never changes the group it was given: a click makes a copy with the new check marks
 * and emits it, and the parent must pass that copy back as `filterItem`. Sorting and folding are
 * derived from the inputs.
 */
import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { RadioListItemComponent } from '@app/catalogue/presentation/listagem-desktop/radio-list-item.component';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { RadioModule } from '@app/ui-kit/radio/radio.module';

/** A group of options in the filter panel, such as the brands. */
@Component({
  selector: 'qor-filtro-desktop-item',
  imports: [CheckboxModule, RadioListItemComponent, RadioModule],
  template: `
    @if (filterItem(); as group) {
      <b>{{ group.label }}</b>
      @if (group.multiple) {
        @for (option of shown(); track option.value) {
          @if (!option.hidden) {
            <qor-checkbox
              size="sm"
              labelSize="sm"
              [label]="label(option)"
              [checkboxValue]="option.checked ?? false"
              (checkboxValueChange)="check(option, $event)"
            />
          }
        }
      } @else {
        <qor-radio-group>
          @for (option of sorted(); track option.value) {
            @if (!option.hidden) {
              <qor-radio-list-item
                [value]="option.value"
                [label]="label(option)"
                [checked]="option.checked ?? false"
                [invisible]="$index >= qtdMaxVisibleItens() && !expanded()"
                (changed)="check(option, true)"
              />
            }
          }
        </qor-radio-group>
      }
      @if (isLong()) {
        <button type="button" class="fold" [attr.aria-expanded]="expanded()" (click)="expanded.set(!expanded())">
          {{ expanded() ? 'Ver menos' : 'Ver mais' }}
          <i class="icon-expand_more" aria-hidden="true" [class.up]="expanded()"></i>
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 0.5rem;
    }

    b {
      font-size: 0.875rem;
    }

    .fold {
      display: flex;
      width: 100%;
      align-items: center;
      justify-content: space-between;
      color: var(--qor-color-primary-main);
      font-size: 0.75rem;
    }

    i {
      font-size: 1.25rem;
      transition: transform 0.2s;
    }

    .up {
      transform: rotate(180deg);
    }
  `,
})
export class FiltroDesktopItemComponent {
  readonly filterItem = input<Filtro>();
  readonly qtdMaxVisibleItens = input(5);
  /** All groups of the panel. Whenever the panel gets new groups, this group shows only its first options again. */
  readonly list = input<Filtro[]>();

  readonly filterItemChange = output<Filtro>();

  /**
   * Depends on `list` and not on `filterItem`, because `filterItem` is replaced after each click
   * and the group would then fold while the customer is choosing.
   */
  protected readonly expanded = linkedSignal({ source: this.list, computation: () => false });
  /**
   * Hidden options go last, so the first `qtdMaxVisibleItens` positions belong to visible ones.
   * The array is copied because `sort` would reorder the input's own options. Text values compare
   * as text: "10" comes before "9".
   */
  protected readonly sorted = computed(() =>
    [...(this.filterItem()?.options ?? [])].sort(
      (a, b) =>
        Number(a.hidden ?? false) - Number(b.hidden ?? false) || (a.value < b.value ? -1 : Number(a.value > b.value)),
    ),
  );
  /**
   * Serves the checkboxes only. Radio buttons go through all of `sorted` and are marked invisible
   * beyond the limit.
   */
  protected readonly shown = computed(() =>
    this.expanded() ? this.sorted() : this.sorted().slice(0, this.qtdMaxVisibleItens()),
  );
  /**
   * Counts visible options only: of 7 options with 3 hidden, 4 remain, which is within the limit
   * of 5, so there is no button.
   */
  protected readonly isLong = computed(
    () => this.sorted().filter(({ hidden }) => !hidden).length > this.qtdMaxVisibleItens(),
  );

  protected label({ label, count }: FiltroOpcao): string {
    // A count that is zero or absent is left out, brackets included.
    return count ? `${label} (${count})` : label;
  }

  protected check(opcao: FiltroOpcao, checked: boolean): void {
    const group = this.filterItem();
    if (!group) return;
    const options = group.options.map((option) => {
      // Compares by identity, so `opcao` must be an object from the current group. `sorted` keeps
      // this true, as it only rearranges the same objects.
      if (option === opcao) return { ...option, checked };
      // In a group with a single choice, checking one option unchecks the others.
      return group.multiple ? option : { ...option, checked: false };
    });
    this.filterItemChange.emit({ ...group, options });
  }
}
