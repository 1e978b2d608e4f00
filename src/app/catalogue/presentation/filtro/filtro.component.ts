/*
 * Lets the customer check filter options and reports when to clear, confirm or close. The filters
 * are a two-way model: `check` puts a changed copy in it, which informs the parent and makes
 * `internalFilters` compute its groups again. For each heading in those groups, `ofTag` picks the
 * options that belong below it.
 */
import { booleanAttribute, Component, computed, input, model, output } from '@angular/core';
import { CheckboxPillComponent } from '@app/catalogue/presentation/filtro/checkbox-pill.component';
import { FiltroOptionIsHiddenPipe } from '@app/catalogue/presentation/filtro/filtro-option-is-hidden.pipe';
import { RadioPillComponent } from '@app/catalogue/presentation/listagem/radio-pill.component';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { RadioModule } from '@app/ui-kit/radio/radio.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-filtro',
  imports: [
    ButtonsModule,
    CheckboxPillComponent,
    FiltroOptionIsHiddenPipe,
    RadioModule,
    RadioPillComponent,
    ScreenTitleModule,
  ],
  templateUrl: './filtro.component.html',
  styleUrl: './filtro.component.scss',
  host: { class: 'qor-page-frame' },
})
export class FiltroComponent {
  readonly loading = input(false, { transform: booleanAttribute });
  /** The filters with the options that the customer has checked. */
  readonly filters = model<Filtro[]>([]);

  readonly clear = output();
  readonly confirm = output();
  readonly closeFilter = output();

  /**
   * Each filter with the headings above its options. Options with the same `tipo` share a heading. Options without a
   * `tipo` stand under an empty heading.
   */
  protected readonly internalFilters = computed(() =>
    this.filters()
      .filter(({ type, options }) => type === FiltroTipo.INTERNAL && options.length)
      .map((filtro) => {
        // An empty array flattens to nothing, so options without a `tipo` add no heading here.
        const tipos = filtro.options.flatMap(({ tipo }) => tipo || []);
        // The set keeps the order of first appearance: A, none, B, A gives A, B and the empty
        // heading. The empty one is last and is added even if no option needs it.
        return { filtro, formatedTags: [...new Set(tipos), ''] };
      }),
  );

  protected ofTag({ options }: Filtro, tag: string): FiltroOpcao[] {
    // A missing `tipo` counts as an empty one, to match the heading that `internalFilters` adds.
    return options.filter(({ tipo }) => (tipo || '') === tag);
  }

  /**
   * With `alone`, the filter's other options are unchecked, as in a radio group.
   */
  protected check(filtro: Filtro, opcao: FiltroOpcao, checked: boolean, alone = false): void {
    const options = filtro.options.map((option) => {
      // Compares by identity, so `opcao` must be an object from this `filtro`. A copy with the
      // same value would match nothing.
      if (option === opcao) return { ...option, checked };
      return alone ? { ...option, checked: false } : option;
    });
    // Replaces the filter without changing the old objects. If `filtro` is no longer in the model,
    // the choice has no effect.
    this.filters.update((filters) => filters.map((other) => (other === filtro ? { ...filtro, options } : other)));
  }
}
