import { booleanAttribute, Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { DayOfWeekWithFullDatePipe } from '@app/cart-delivery/pages/entrega-retirada/horarios/day-of-week-with-full-date.pipe';
import {
  getHorario,
  getHorariosPorDia,
  SEM_HORARIOS,
} from '@app/cart-delivery/pages/entrega-retirada/horarios/horarios-por-dia';
import { enderecoExibido } from '@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-do-cd';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { SelectableCardSkeletonComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/selectable-card-skeleton.component';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SelectModule } from '@app/ui-kit/select/select.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

interface ComId {
  id?: number;
}

/** True if both lists have the same entries. Compares ids, because each reading of a list creates new objects. */
const isMesmaLista = (antes: readonly ComId[], agora: readonly ComId[]) =>
  antes.length === agora.length && antes.every(({ id }, i) => id === agora[i]?.id);

/**
 * True if a list shows all its entries: after a press on "Ver mais", or if the chosen entry isn't the first. Otherwise
 * the list shows only its first entry.
 */
const listaAberta = (itens: () => readonly ComId[], escolhido: () => ComId | null | undefined) =>
  linkedSignal<{ itens: readonly ComId[]; id: number | undefined }, boolean>({
    source: () => ({ itens: itens(), id: escolhido()?.id }),
    computation: ({ itens, id }, anterior) =>
      (id !== undefined && itens.findIndex((item) => item.id === id) > 0) ||
      (anterior !== undefined && isMesmaLista(anterior.source.itens, itens) && anterior.value),
  });

/**
 * The choice of address, store, delivery type and time slot on the website. Used in the tab for delivery and in the tab
 * for pick-up.
 */
@Component({
  selector: 'qor-opcoes-entrega-retirada',
  imports: [NaoLidoComponent, SelectableCardModule, SelectableCardSkeletonComponent, SelectModule],
  providers: [DayOfWeekWithFullDatePipe],
  templateUrl: './opcoes-entrega-retirada.component.html',
  styleUrl: './opcoes-entrega-retirada.component.scss',
})
export class OpcoesEntregaRetiradaComponent extends OpcoesEntregaBaseDirective {
  /** All delivery types and pick-up types, sorted. */
  readonly tiposEntrega = input<readonly TipoEntrega[]>([]);
  readonly isEntrega = input(false, { transform: booleanAttribute });

  readonly tipoEntregaChanged = output<TipoEntrega>();
  readonly editarEndereco = output<number>();
  readonly novoEndereco = output();

  private readonly diaPorExtenso = inject(DayOfWeekWithFullDatePipe);

  protected readonly SEM_HORARIOS = SEM_HORARIOS;
  protected readonly enderecoExibido = enderecoExibido;
  private readonly cds = computed(() => (this.isEntrega() ? this.cdsEntrega() : this.cdsRetirada()));
  /** The chosen store. Null if this tab isn't the tab of the chosen `forma`. */
  protected readonly cdMarcado = computed(() =>
    this.isEntrega() === this.retiradaLoja() ? null : this.cdSelecionado(),
  );
  protected readonly isCdNaLista = computed(() => this.cds().some(({ id }) => id === this.cdEmVigorId()));
  protected readonly exibirTipos = computed(() =>
    this.isEntrega() ? this.exibirTiposEntrega() : this.exibirTiposRetirada(),
  );
  private readonly tiposDaForma = computed(() =>
    this.tiposEntrega().filter(({ retirada_loja }) => Boolean(retirada_loja) !== this.isEntrega()),
  );

  protected readonly expandedEndereco = listaAberta(this.enderecos, this.enderecoSelecionado);
  protected readonly expandedLojas = listaAberta(this.cds, this.cdMarcado);
  protected readonly expandedTiposEntregas = listaAberta(this.tiposEntrega, this.tipoEntregaSelecionado);
  protected readonly enderecosExibidos = computed(() =>
    this.expandedEndereco() ? this.enderecos() : this.enderecos().slice(0, 1),
  );
  protected readonly cdsExibidos = computed(() => (this.expandedLojas() ? this.cds() : this.cds().slice(0, 1)));
  protected readonly temMaisCds = computed(() => this.cds().length > 1);
  protected readonly tiposEntregaExibidos = computed(() =>
    this.expandedTiposEntregas() ? this.tiposDaForma() : this.tiposDaForma().slice(0, 1),
  );

  protected readonly diasEHorariosDisponiveis = computed(() => {
    const tipo = this.tipoEntregaSelecionado();
    return getHorariosPorDia(tipo?.horarios_formatados).flatMap(({ data, horarios }) =>
      horarios.map(({ key, labelMobileCalendario }) => {
        const [inicio, fim] = getHorario(tipo, labelMobileCalendario);
        return { value: key, text: `${this.diaPorExtenso.transform(data)} - ${inicio}${fim && ` às ${fim}`}` };
      }),
    );
  });

  /**
   * Selects a time slot. Ignores the slot that is selected already: `qor-select` also emits when the app sets its
   * value.
   */
  protected aoMudarHorario(key: unknown): void {
    const horario = this.tipoEntregaSelecionado()?.horarios_formatados?.find((um) => um.key === key);
    if (horario && key !== this.horarioSelecionado()?.key) this.horarioChange.emit(horario);
  }

  protected preco({ frete }: Partial<TipoEntrega>): string {
    if (frete === undefined) return '';
    return frete > 0 ? dinheiro(frete) : 'Grátis';
  }

  protected handleEditarEnderecoClick(event: Event, id: number | undefined): void {
    event.stopPropagation();
    if (id !== undefined) this.editarEndereco.emit(id);
  }
}
