/*
 * Combines the product list with its filter panel, chips, sort menu and page navigation on wide
 * screens. The `filters` input feeds two local copies: `shownFilters` for the panel and
 * `currentFilters` for the chips. Choices made in the panel arrive in `report` and change only the
 * second copy, while chips and clearing go through `replace`, which sets both. Sorting has its own
 * path through `ordering` and `externalFilterClick`. New `filters` from the page restart both
 * copies.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import {
  DropdownButtonDirective,
  DropdownContentDirective,
  DropdownDirective,
} from '@app/catalogue/presentation/listagem-desktop/dropdown.directive';
import { FiltroDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/filtro-desktop.component';
import { NotFoundModalComponent } from '@app/catalogue/presentation/listagem-desktop/not-found-modal.component';
import { PaginationComponent } from '@app/catalogue/presentation/listagem-desktop/pagination.component';
import { HeaderFilterComponent } from '@app/catalogue/presentation/listagem/header-filter.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Paginator } from '@app/core/models/api';
import { type BannerSlide } from '@app/core/models/banner';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { type BreadcrumbItem } from '@app/ui-kit/breadcrumb/breadcrumb.component';
import { BreadcrumbModule } from '@app/ui-kit/breadcrumb/breadcrumb.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

/** A checked filter option, shown above the products. */
interface Chip {
  /**
   * Both are the very objects held in `currentFilters`, not copies, because `removeChip` finds
   * them by identity.
   */
  filtro: Filtro;
  opcao: FiltroOpcao;
}

@Component({
  selector: 'qor-lista-produtos-desktop',
  imports: [
    BreadcrumbModule,
    ButtonsModule,
    CardProdutoComponent,
    CarouselComponent,
    DropdownButtonDirective,
    DropdownContentDirective,
    DropdownDirective,
    FiltroDesktopComponent,
    HeaderFilterComponent,
    NaoLidoComponent,
    LoadingSpinnerModule,
    NgTemplateOutlet,
    NotFoundModalComponent,
    PaginationComponent,
    ScreenTitleModule,
    TabsModule,
  ],
  templateUrl: './lista-produtos-desktop.component.html',
  styleUrl: './lista-produtos-desktop.component.scss',
})
export class ListaProdutosDesktopComponent extends ListaProdutosBaseDirective {
  /** Null while the banners load. */
  readonly slides = input<BannerSlide[] | null>([]);
  readonly breadcrumbs = input<readonly BreadcrumbItem[]>([]);
  readonly paginator = input<(Pick<Paginator, 'page' | 'total_pages'> & Partial<Paginator>) | null>();
  readonly isLogged = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  readonly orderingOptions = input<FiltroOpcao[]>([]);
  readonly qtdMaxVisibleItens = input(5);
  /** Leaves out the title bar, because the surrounding page already has a title bar. */
  readonly semBarra = input(false, { transform: booleanAttribute });

  readonly breadCrumbClick = output<string>();
  readonly filtersChange = output<Filtro[]>();
  readonly pageClick = output<number>();

  /**
   * Undefined until `isDesktop$` first emits.
   */
  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$);
  protected readonly abrirModalProcurarProduto = signal(false);
  /**
   * Undefined while no panel is rendered, so callers need `?.`.
   */
  private readonly painel = viewChild(FiltroDesktopComponent);

  /**
   * The filters that the filter panel gets. Changed when the customer removes a chip, because the panel must then
   * uncheck the option.
   */
  protected readonly shownFilters = linkedSignal(() => this.filters());
  /** The filters with all changes of the customer. If `filters` becomes empty, the previous filters stay. */
  private readonly currentFilters = linkedSignal<Filtro[], Filtro[]>({
    source: this.filters,
    // `previous.value` includes the customer's changes, so the chips survive an empty answer. On
    // the first run there is no previous value, and the result is an empty list.
    computation: (filters, previous) => (filters.length ? filters : (previous?.value ?? [])),
  });
  protected readonly selectedFilters = computed(() => chips(this.currentFilters()));
  protected readonly ordering = linkedSignal<{ options: FiltroOpcao[]; filters: Filtro[] }, FiltroOpcao[]>({
    // Returns a new object whenever either input changes, so `computation` runs again and normally
    // replaces a choice made in `order`.
    source: () => ({ options: this.orderingOptions(), filters: this.filters() }),
    // `orderingOptions` wins, then the `orderby` group, then the options shown before. The last
    // step keeps the menu filled when new filters arrive without an `orderby` group.
    computation: ({ options, filters }, previous) =>
      options.length ? options : (filters.find(isOrder)?.options ?? previous?.value ?? []),
  });
  protected readonly selectedOrderingOption = computed(() => this.ordering().find(({ checked }) => checked));

  protected readonly title = computed(() => this.breadcrumbs().at(-1)?.label ?? '');
  /**
   * Empty for a total that is zero or unknown; otherwise "1 Produto" or "12 Produtos".
   */
  protected readonly total = computed(() => {
    const total = this.paginator()?.total_items;
    return total ? `${total} ${total === 1 ? 'Produto' : 'Produtos'}` : '';
  });
  /**
   * A list without products isn't treated as empty while it loads, while `naoLidos` is set, or
   * while a chip remains that the customer could still remove.
   */
  protected readonly isEmpty = computed(
    () => !this.products().length && !this.selectedFilters().length && !this.loading() && !this.naoLidos(),
  );

  protected removeChip({ filtro, opcao }: Chip): void {
    const options = filtro.options.map((option) => (option === opcao ? { ...option, checked: false } : option));
    // Only the chip's own group is rebuilt. A chip taken from earlier filters would match no
    // group, so chips must come from the latest `selectedFilters`.
    this.replace(this.currentFilters().map((group) => (group === filtro ? { ...group, options } : group)));
  }

  protected limparFiltros(): void {
    // Must come before `replace`: the panel keeps choices it hasn't emitted when it gets new
    // filters, so they would otherwise return after half a second.
    this.painel()?.desistir();
    const semMarcas = (options: FiltroOpcao[]) => options.map((option) => ({ ...option, checked: false }));
    // The sort order is no filter for the customer, so clearing leaves its check mark in place.
    this.replace(
      this.currentFilters().map((group) => (isOrder(group) ? group : { ...group, options: semMarcas(group.options) })),
    );
  }

  /** Emits the filters chosen in the panel. The panel has no sort order, so the current sort order stays. */
  protected report(filters: Filtro[]): void {
    // `shownFilters` stays as it is, because the panel already shows these choices, and a new
    // array would fold its groups again.
    this.currentFilters.update((groups) => [...filters, ...groups.filter(isOrder)]);
    this.filtersChange.emit(filters);
  }

  /**
   * Unlike `report`, this emits the `orderby` group too, as `currentFilters` contains it. Both
   * copies are set before the output emits, so the chips are right even if the page never passes
   * new filters.
   */
  private replace(filters: Filtro[]): void {
    this.shownFilters.set(filters);
    this.currentFilters.set(filters);
    this.filtersChange.emit(filters);
  }

  protected order(chosen: FiltroOpcao): void {
    // Compares by `value`, so `chosen` needn't be an object from the current options.
    this.ordering.update((options) => options.map((option) => ({ ...option, checked: option.value === chosen.value })));
    // The object that was passed in still has its old check mark, so a checked copy is emitted.
    this.externalFilterClick.emit({ ...chosen, checked: true });
  }
}

const isOrder = ({ name }: Filtro) => name === 'orderby';

const chips = (filters: Filtro[]): Chip[] =>
  filters
    .filter((filtro) => !isOrder(filtro))
    .flatMap((filtro) =>
      filtro.options
        .filter(({ checked, value, label }) => checked && String(value) !== '0' && label !== 'Todos')
        .map((opcao) => ({ filtro, opcao })),
    );
