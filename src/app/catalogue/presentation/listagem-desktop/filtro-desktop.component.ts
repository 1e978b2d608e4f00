import { Component, input, linkedSignal, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { debounceTime, Subject } from 'rxjs';
import { EscolhasPendentes } from '@app/catalogue/presentation/filtro/escolhas-pendentes';
import { FiltroDesktopItemComponent } from '@app/catalogue/presentation/listagem-desktop/filtro-desktop-item.component';
import { type Filtro } from '@app/core/models/filtro';

/** The filter panel beside the products. It emits the filters half a second after the customer's last change. */
@Component({
  selector: 'qor-filtro-desktop',
  imports: [FiltroDesktopItemComponent],
  template: `
    @for (group of current(); track group.name) {
      @if (group.options.length) {
        <qor-filtro-desktop-item
          [filterItem]="group"
          [list]="filters()"
          [qtdMaxVisibleItens]="qtdMaxVisibleItens()"
          (filterItemChange)="change($index, $event)"
        />
      }
      @if (!$last) {
        <hr class="qor-divider" />
      }
    }
  `,
  styles: `
    :host {
      display: block;
      min-width: 200px;
      max-width: 300px;
    }

    hr {
      margin: 1rem 0;
    }
  `,
})
export class FiltroDesktopComponent {
  readonly filters = input<Filtro[]>([]);
  readonly qtdMaxVisibleItens = input(5);

  readonly filtersChange = output<Filtro[]>();

  /** The filters in the panel. The sort order isn't among them, because it has a menu of its own. */
  protected readonly current = linkedSignal(() =>
    comSecoesDoDepartamento(
      this.filters()
        .filter(({ name }) => name !== 'orderby')
        .map((group) => this.escolhas.manterEm(group)),
    ),
  );
  /** The options checked or unchecked since the last `filtersChange`. */
  private readonly escolhas = new EscolhasPendentes();
  private readonly changes = new Subject<void>();

  constructor() {
    this.changes.pipe(debounceTime(500), takeUntilDestroyed()).subscribe(() => {
      if (!this.escolhas.existem) return;
      const filters = this.current();
      this.escolhas.esquecer();
      this.filtersChange.emit(filters);
    });
  }

  /** Drops the customer's changes that `filtersChange` hasn't emitted yet. */
  desistir(): void {
    this.escolhas.esquecer();
  }

  protected change(index: number, group: Filtro): void {
    this.escolhas.anotar(this.current()[index], group);
    this.current.update((groups) =>
      comSecoesDoDepartamento(groups.map((other, position) => (position === index ? group : other))),
    );
    this.changes.next();
  }
}

/**
 * Hides and unchecks the sections of all departments except the chosen one. If several departments are chosen, `groups`
 * contains a group of sections for each of them, in reverse order.
 */
const comSecoesDoDepartamento = (groups: Filtro[]): Filtro[] => {
  const departamentos = groups.find(({ name }) => name === 'departamento')?.options.filter(({ checked }) => checked);
  return groups.map((group) => {
    const departamento = group.name === 'secao' && departamentos?.pop();
    if (!departamento) return group;
    const id = Number.parseInt(departamento.value, 10);
    const options = group.options.map((secao) =>
      id && secao.departamento !== id ? { ...secao, hidden: true, checked: false } : { ...secao, hidden: false },
    );
    return { ...group, options };
  });
};
