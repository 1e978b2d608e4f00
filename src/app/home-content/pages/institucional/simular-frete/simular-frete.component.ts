/*
 * Takes a CEP from the customer and receives the delivery prices for it, using the institutional
 * page as its frame. It requests nothing itself: a valid CEP, a changed filter and the wish to
 * clear go out as events, and the results come in as inputs. The form controls hold what was typed
 * or ticked, while the parent holds the filter in force, so a reset here is sent out as well.
 */
import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskDirective, provideNgxMask } from 'ngx-mask';
import { CheckboxPillComponent } from '@app/catalogue/presentation/filtro/checkbox-pill.component';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type BannerCarousel } from '@app/core/models/banner';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { type FretePorCep } from '@app/core/models/tipo-entrega';
import { Masks } from '@app/core/shared/forms/masks';
import { ValorFretePipe } from '@app/core/shared/pipes/valor-frete.pipe';
import { InstitucionalComponent } from '@app/home-content/pages/institucional/institucional.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

/**
 * Equal flags mean no filtering, whether both are false or both true. With `entrega` true and
 * `retirada` false, the container keeps only the deliveries.
 */
export interface FiltroEntrega {
  entrega: boolean;
  retirada: boolean;
}

/**
 * One shared object, which the container sets again to undo a filter, so it must not be changed in
 * place.
 */
export const SEM_FILTRO: FiltroEntrega = { entrega: false, retirada: false };

@Component({
  selector: 'qor-simular-frete',
  imports: [
    ButtonsModule,
    CheckboxPillComponent,
    FieldModule,
    InstitucionalComponent,
    NgxMaskDirective,
    ReactiveFormsModule,
    SelectableCardModule,
    ValorFretePipe,
  ],
  providers: [provideNgxMask()],
  templateUrl: './simular-frete.component.html',
  styleUrl: './simular-frete.component.scss',
})
export class SimularFreteComponent {
  readonly pagina = input<PaginaInstitucional>();
  readonly carousel = input<BannerCarousel | null>(null);
  readonly naoLida = input(false, { transform: booleanAttribute });
  readonly tiposEntregas = input<FretePorCep[]>([]);
  /** True if the list has both deliveries and pick-ups, so that it makes sense to filter them. */
  readonly hasFilters = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly confirm = output<string>();
  readonly btnLimpar = output();
  readonly btnFiltrarTiposEntrega = output<FiltroEntrega>();

  protected readonly buscaCepUrl = inject(ENVIRONMENT).buscaCepUrl;
  protected readonly mask = Masks.cep;
  /**
   * `nonNullable` makes the value a string and never null, as `confirm` requires.
   */
  protected readonly cep = new FormControl('', { nonNullable: true, validators: [Validators.required] });
  protected readonly formFilter = new FormGroup({
    entrega: new FormControl(false, { nonNullable: true }),
    retirada: new FormControl(false, { nonNullable: true }),
  });

  protected onConfirmSolicitarCep(): void {
    // The filter is reset before the CEP goes out, so that a choice made for the earlier prices
    // doesn't hide part of the new ones. This happens even if the CEP turns out to be invalid.
    this.clearControls();
    // Pressing the button without having entered the field leaves it untouched, and form fields
    // usually show their error only once touched.
    this.cep.markAsTouched();
    if (this.cep.valid) this.confirm.emit(this.cep.value);
  }

  protected handleBtnFiltrarTiposEntrega(): void {
    // `getRawValue` is typed with both flags present, whereas `value` is partial and wouldn't fit
    // `FiltroEntrega`.
    this.btnFiltrarTiposEntrega.emit(this.formFilter.getRawValue());
  }

  /**
   * The parent gets two events in this order: the empty filter, then the request to clear.
   */
  protected handleBtnLimpar(): void {
    this.clearControls();
    this.btnLimpar.emit();
  }

  private clearControls(): void {
    // The controls are not nullable, so `reset` brings them back to false instead of null. The
    // next call then sends both flags as false, the same content as `SEM_FILTRO`.
    this.formFilter.reset();
    this.handleBtnFiltrarTiposEntrega();
  }
}
