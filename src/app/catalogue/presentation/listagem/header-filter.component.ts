/*
 * Splits `filters` by type: the internal groups are summed up in the "Filtros" button, and the
 * options of the first external group become pills. This class stores no choice. It reports a
 * press to the parent, which has to pass updated filters.
 */
import { Component, computed, input, output } from '@angular/core';
import { RadioPillComponent } from '@app/catalogue/presentation/listagem/radio-pill.component';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { RadioModule } from '@app/ui-kit/radio/radio.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

/**
 * The row of buttons above a list of products. "Filtros" opens the filter page, and the other buttons are quick
 * filters.
 */
@Component({
  selector: 'qor-header-filter',
  imports: [RadioModule, RadioPillComponent, TabsModule],
  template: `
    @if (getInternalFilters().length) {
      <qor-tab-item
        rounded
        label="Filtros"
        icon="icon-filter_list"
        [count]="getInternalFiltersCount() ? getInternalFiltersCount().toString() : ''"
        [selected]="getInternalFiltersCount() > 0"
        (tabClick)="filterClick.emit()"
      />
    }
    <qor-radio-group direction="horizontal">
      @for (option of getExternalFilters()[0]?.options ?? []; track option.value) {
        <qor-radio-pill
          [value]="option.value"
          [label]="option.label"
          [count]="option.count ? option.count.toString() : ''"
          [checked]="option.checked ?? false"
          (click)="onChangeExternalFilter(option)"
        />
      }
    </qor-radio-group>
  `,
  styles: `
    :host {
      display: flex;
      padding: 0.75rem 0.5rem;
      gap: 10px;
    }

    qor-radio-group {
      min-width: 0;
      flex: 1;
    }
  `,
})
export class HeaderFilterComponent {
  readonly filters = input<Filtro[]>([]);

  readonly filterClick = output();
  readonly externalFilterClick = output<FiltroOpcao>();

  protected readonly getInternalFilters = computed(() =>
    this.filters().filter(({ type }) => type === FiltroTipo.INTERNAL),
  );
  /**
   * The template uses the first of these groups; the options of further ones aren't shown.
   */
  protected readonly getExternalFilters = computed(() =>
    this.filters().filter(({ type }) => type === FiltroTipo.EXTERNAL),
  );
  /**
   * Counts the checked options of all internal groups together: 2 in one and 1 in another give 3.
   * At 0 the button stays, but without a number and not selected.
   */
  protected readonly getInternalFiltersCount = computed(
    () => this.getInternalFilters().flatMap(({ options }) => options.filter(({ checked }) => checked)).length,
  );

  /**
   * Emits a copy, so the option in the input keeps its state. Pressing a checked pill emits
   * `checked: false`, so a quick filter can be switched off although the pills form a radio group.
   */
  protected onChangeExternalFilter(option: FiltroOpcao): void {
    this.externalFilterClick.emit({ ...option, checked: !option.checked });
  }
}
