/*
 * Drives the desktop product list through its rendered page: tests press labels, chips and
 * buttons, let fake time pass, and compare the chips with the last emitted filters. `setup` plays
 * the part of the page around the component, and its `show` stands for an answer with new filters.
 * Since the filter panel waits half a second before it emits, a choice counts as pending until
 * `pause` is called.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { umProduto } from '@app/catalogue/presentation/produto.fixture';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ProdutoFacade } from '@app/state/catalogue-customer/produtos/produto.facade';
import { provideBackEnds } from '@app/testing/back-ends';

/** Creates a filter group. The text of a checked option ends in "*". */
const grupo = (name: string, options: string[], changes: Partial<Filtro> = {}): Filtro => ({
  label: name,
  name,
  type: FiltroTipo.INTERNAL,
  multiple: true,
  options: options.map((option): FiltroOpcao => {
    const label = option.replace('*', '');
    // Value and label are equal, so "A*" in a later answer is the same option as "A" before, only
    // checked.
    return { label, value: label, checked: option.endsWith('*') };
  }),
  ...changes,
});

/**
 * Takes undefined as well, because `reports.at(-1)` has no value before the first report.
 */
const marcados = (filters: Filtro[] | undefined) =>
  filters?.flatMap(({ options }) => options.filter(({ checked }) => checked).map(({ label }) => label));

describe('products beside their filters', () => {
  beforeEach(() => {
    // Must be active before the component starts its timers, or `pause` couldn't move them
    // forward.
    vi.useFakeTimers();
    vi.stubGlobal('innerWidth', 1280);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const setup = (filters: Filtro[]) => {
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds({ isApp: false }),
        { provide: CdFacade, useValue: { filialECdSelecionado$: NEVER } },
        { provide: ProdutoFacade, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent(ListaProdutosDesktopComponent);
    const page: HTMLElement = fixture.nativeElement;
    const show = (newFilters: Filtro[]) => {
      // Tests must pass a new array each time: a signal input that gets the same array again
      // doesn't count as changed.
      fixture.componentRef.setInput('filters', newFilters);
      fixture.detectChanges();
    };
    fixture.componentRef.setInput('products', [umProduto()]);
    show(filters);
    // The dropdown listens for `mousedown` and `click` on the document, which events reach only
    // from elements attached to it.
    document.body.append(page);
    const reports: Filtro[][] = [];
    fixture.componentInstance.filtersChange.subscribe((report) => reports.push(report));
    const texts = (selector: string) => Array.from(page.querySelectorAll(selector), (one) => one.textContent.trim());
    const press = (selector: string, text: string) => {
      // An empty `text` is contained in every string, so it selects the first match of `selector`.
      [...page.querySelectorAll<HTMLElement>(selector)].find((one) => one.textContent.includes(text))?.click();
      fixture.detectChanges();
    };
    /** Lets half a second pass. The filter panel then emits the customer's changes. */
    const pause = () => {
      // Exactly the panel's debounce time, so a single call is enough.
      vi.advanceTimersByTime(500);
      fixture.detectChanges();
    };
    return { fixture, page, show, press, pause, texts, reports, chips: () => texts('.chips qor-tab-item') };
  };

  it('removes only the pressed chip, though the page passes no new filters', () => {
    const { press, pause, chips, reports } = setup([grupo('marca', ['A', 'B', 'C']), grupo('orderby', ['Nome*'])]);
    // No time passes between the presses, so the panel emits all three brands in one report.
    for (const marca of ['A', 'B', 'C']) press('qor-checkbox .label', marca);
    pause();
    expect(chips()).toEqual(['A', 'B', 'C', 'Limpar Filtros']);

    // Needs no `pause`, because removing a chip emits at once. The report also contains the
    // checked sort order, "Nome", which has no chip.
    press('.chips button', 'B');
    expect([chips(), marcados(reports.at(-1))]).toEqual([
      ['A', 'C', 'Limpar Filtros'],
      ['A', 'C', 'Nome'],
    ]);
    press('.chips button', 'Limpar');
    expect([chips(), marcados(reports.at(-1))]).toEqual([[], ['Nome']]);
  });

  it('keeps the option checked last when an earlier choice is answered, or a chip is removed', () => {
    const { show, press, pause, reports, chips } = setup([grupo('marca', ['A', 'B', 'C'])]);
    press('qor-checkbox .label', 'A');
    pause();
    press('qor-checkbox .label', 'B');
    // The answer to the first report arrives while B is still pending. It has only A checked, yet
    // B must survive it.
    show([grupo('marca', ['A*', 'B', 'C'])]);
    pause();
    expect([chips(), marcados(reports.at(-1))]).toEqual([
      ['A', 'B', 'Limpar Filtros'],
      ['A', 'B'],
    ]);

    press('qor-checkbox .label', 'C');
    // C is still pending when A's chip is removed. The removal itself reports only B; the panel
    // adds C half a second later.
    press('.chips button', 'A');
    pause();
    expect(marcados(reports.at(-1))).toEqual(['B', 'C']);

    press('qor-checkbox .label', 'A');
    // Clearing also drops the pending A, so no later report may bring it back.
    press('.chips button', 'Limpar');
    pause();
    expect([chips(), marcados(reports.at(-1))]).toEqual([[], []]);
  });

  it('folds a long group again when the page passes new filters', () => {
    // Creates new objects on every call, as a real answer would; 7 options exceed the default
    // limit of 5.
    const marcas = () => [grupo('marca', ['1', '2', '3', '4', '5', '6', '7'])];
    const { show, press, texts } = setup(marcas());
    press('.fold', 'Ver mais');
    expect(texts('qor-checkbox')).toHaveLength(7);
    show(marcas());
    expect(texts('qor-checkbox')).toHaveLength(5);
  });

  it('shows only the sections of the chosen departments, in each group those of one department', () => {
    const secoes = grupo('secao', [], {
      options: [10, 20, 30].map((departamento) => ({
        label: `de ${departamento}`,
        value: `${departamento}`,
        departamento,
      })),
    });
    // The last chosen department is taken first: the first group of sections shows 20, the second
    // shows 10. No chosen department is left for the third, so it keeps all its sections.
    const { texts } = setup([grupo('departamento', ['10*', '20*', '30']), secoes, secoes, secoes]);
    // `n + 2` skips the first group, which holds the departments themselves.
    expect(texts('qor-filtro-desktop-item:nth-of-type(n + 2) qor-checkbox')).toEqual([
      'de 20',
      'de 10',
      'de 10',
      'de 20',
      'de 30',
    ]);
  });

  it('closes the menu as soon as a press outside begins: its click may never arrive', () => {
    const { page, press } = setup([grupo('orderby', ['Nome*', 'Preço'])]);
    const menu = page.querySelector<HTMLElement>('ul.menu');
    press('.order', '');
    expect(menu?.style.display).toBe('block');
    // Sends only the `mousedown`, without a `click`, so the menu can close only through the
    // handler for the press. The event must bubble to reach the document.
    page.querySelector('article')?.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
    expect(menu?.style.display).toBe('none');
  });

  it.each([
    [1024, 1],
    [1280, 0], // wide windows have breadcrumbs instead of a button back
  ])('has one title in a window of %i pixels, and %i buttons back', (width, buttons) => {
    // Has to precede `setup`, so that the component is created with this width.
    vi.stubGlobal('innerWidth', width);
    const { fixture, texts, page, show } = setup([grupo('marca', ['A'])]);
    fixture.componentRef.setInput('breadcrumbs', [
      { label: 'Loja', link: '/' },
      { label: 'Ofertas', link: '/ofertas' },
    ]);
    // The last two steps pass empty filters, and the final one has no products either: the title
    // must neither vanish nor appear twice.
    for (const { filters, products } of [
      { filters: [grupo('marca', ['A'])], products: [umProduto()] },
      { filters: [], products: [umProduto()] },
      { filters: [], products: [] },
    ]) {
      fixture.componentRef.setInput('products', products);
      show(filters);
      expect(texts('h1')).toEqual(['Ofertas']);
      // The label may be on the button itself or on an element around it, so the selector accepts
      // both.
      expect(page.querySelectorAll('[aria-label=Voltar] button, button[aria-label=Voltar]')).toHaveLength(buttons);
    }
  });
});
