/*
 * Shows the time slots of the chosen delivery type by day and reports what the customer does. The
 * selection isn't kept here: the parent passes in the type, the selected slot and the flags for
 * loading and failure, and receives events for a new slot, a retry and a confirmation. Only the
 * way back is handled here, through the router. The title, the days and the choice between
 * skeleton and list are all computed from these inputs.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { AlterarHorariosSkeletonComponent } from '@app/cart-delivery/pages/entrega-retirada/horarios/alterar-horarios-skeleton.component';
import { DayOfWeekWithFullDatePipe } from '@app/cart-delivery/pages/entrega-retirada/horarios/day-of-week-with-full-date.pipe';
import {
  getHorario,
  getHorariosPorDia,
  SEM_HORARIOS,
} from '@app/cart-delivery/pages/entrega-retirada/horarios/horarios-por-dia';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

@Component({
  selector: 'qor-alterar-horarios',
  imports: [
    AlterarHorariosSkeletonComponent,
    ButtonsModule,
    DayOfWeekWithFullDatePipe,
    NaoLidoComponent,
    ScreenTitleModule,
    SelectableCardModule,
  ],
  templateUrl: './alterar-horarios.component.html',
  styleUrl: './alterar-horarios.component.scss',
  host: { class: 'qor-page-frame' },
})
export class AlterarHorariosComponent {
  readonly tipoEntrega = input<TipoEntrega | null>();
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly horarioSelecionado = input<Horario | null>();
  readonly naoLidos = input(false, { transform: booleanAttribute });

  readonly horarioChange = output<Horario>();
  readonly tentarDeNovo = output();
  readonly confirmClick = output();

  private readonly router = inject(Router);

  protected readonly SEM_HORARIOS = SEM_HORARIOS;
  /**
   * Without a type `retirada_loja` is undefined, so the title then says "Entrega".
   */
  protected readonly title = computed(
    () => `Escolher Horário de ${this.tipoEntrega()?.retirada_loja ? 'Retirada' : 'Entrega'}`,
  );
  /** True while the time slots are read for the first time. When they are read again, the old slots stay visible. */
  protected readonly mostraSkeleton = computed(
    () => this.isLoading() && !this.tipoEntrega()?.horarios_formatados?.length,
  );
  /**
   * Keeps the days and slots in the order of the type's list. Without a type, or with an empty
   * list, the result is an empty array.
   */
  protected readonly dias = computed(() =>
    getHorariosPorDia(this.tipoEntrega()?.horarios_formatados).map(({ data, horarios }) => ({
      data,
      horarios: horarios.map((horario) => {
        // "De 08:00 às 12:00" in a type with fixed intervals gives "08:00" and "12:00". A label
        // that doesn't fit its type's pattern stands whole in `inicio`, and `fim` is then ''.
        const [inicio, fim] = getHorario(this.tipoEntrega(), horario.labelMobileCalendario);
        return { horario, inicio, fim };
      }),
    })),
  );

  protected voltar(): void {
    void this.router.navigateByUrl('/entrega-retirada/alterar-entrega-retirada');
  }
}
