/*
 * Tests when `GridCardComponent` asks for more products and what its filter buttons show and emit,
 * inside a host page with two scroll areas. `setup` returns helpers that press buttons, fake a
 * scroll position or announce new cards, and `heard` records the outputs in the order in which
 * they fire. The scroll component remembers the previous position, so the order of the `scroll`
 * calls within a test matters.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { GridCardModule } from '@app/catalogue/presentation/listagem/grid-card.module';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { provideBackEnds } from '@app/testing/back-ends';

/**
 * The values are positions, "0", "1" and so on, so options of different groups share values. What
 * a test passes in `option` replaces the defaults.
 */
const grupo = (type: Filtro['type'], ...options: Partial<FiltroOpcao>[]): Filtro => ({
  label: '',
  name: type,
  type,
  multiple: false,
  options: options.map((option, index) => ({ label: `${type} ${index}`, value: String(index), ...option })),
});

@Component({
  imports: [GridCardModule],
  template: `
    <div class="qor-page-content" id="covered"></div>
    <div class="qor-page-content" id="shown">
      <qor-grid-card
        [filters]="filters()"
        [drawn]="drawn()"
        (loadMore)="heard.push('more')"
        (filterClick)="heard.push('all filters')"
        (externalFilterClick)="heard.push($event)"
      />
    </div>
  `,
})
class PageComponent {
  readonly filters = signal<Filtro[]>([]);
  readonly drawn = signal<unknown>(undefined);
  /**
   * Changed in place, so the reference that `setup` returns stays up to date.
   */
  readonly heard: unknown[] = [];
}

describe('the frame of a product list', () => {
  const setup = (filters: Filtro[] = []) => {
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    const fixture = TestBed.createComponent(PageComponent);
    fixture.componentInstance.filters.set(filters);
    document.body.append(fixture.nativeElement);
    fixture.detectChanges();
    const page: HTMLElement = fixture.nativeElement;
    const pills = () => [...page.querySelectorAll<HTMLElement>('qor-tab-item button')];
    return {
      heard: fixture.componentInstance.heard,
      /** The texts of the buttons above the list. The text of a selected button ends in "*". */
      pills: () =>
        pills().map(
          ({ classList, children }) =>
            Array.from(children, ({ textContent }) => textContent)
              .join(' ')
              .trim() + (classList.contains('selected') ? '*' : ''),
        ),
      press: (index: number) => pills()[index]?.click(),
      scroll: (id: string, remainder: number, height = 2000) => {
        const area = page.querySelector(`#${id}`);
        if (!area) throw new Error(id);
        // Must not exceed `window.innerHeight`: a higher area counts as a page that is still
        // opening, and an addition alone wouldn't trigger `loadMore`.
        const clientHeight = 700;
        for (const [name, value] of Object.entries({ scrollHeight: height, clientHeight })) {
          // `configurable` allows a later call to set another height.
          Object.defineProperty(area, name, { value, configurable: true });
        }
        area.scrollTop = height - clientHeight - remainder;
        area.dispatchEvent(new Event('scroll'));
      },
      draw: async (cards: string[]) => {
        fixture.componentInstance.drawn.set(cards);
        fixture.detectChanges();
        // The component requested its frame during `detectChanges`, thus before this one, so its
        // first check has run when the promise resolves.
        await new Promise((resolve) => requestAnimationFrame(resolve));
      },
    };
  };

  // The limit of 10 is exclusive and the remainder is rounded: 9.4 counts as 9. A negative
  // remainder is a scroll past the end.
  it.each([
    { remainder: 10, asks: 0 },
    { remainder: 9.4, asks: 1 },
    { remainder: -5, asks: 1 },
  ])('$remainder pixels before the end it asks $asks times for more', ({ remainder, asks }) => {
    const { heard, scroll } = setup();
    scroll('shown', remainder);
    expect(heard).toHaveLength(asks);
  });

  it('asks for more once for each scroll to the end, but not when the placeholders of a failed page disappear', () => {
    const { heard, scroll } = setup();
    scroll('shown', 5);
    scroll('shown', 0);
    // The placeholders have made the list longer, and the customer scrolls to the new end.
    scroll('shown', 0, 4000);
    // The move from 5 to 0 pixels stayed within the end zone and asked for nothing.
    expect(heard).toHaveLength(2);
    // The list shrinks back to 2000 while the previous position was 3300. That lies past the new
    // end, so the customer hasn't newly arrived there.
    scroll('shown', 0);
    scroll('shown', 2);
    scroll('shown', 0);
    expect(heard).toHaveLength(2);
    scroll('shown', 300);
    scroll('shown', 0);
    expect(heard).toHaveLength(3);
  });

  it('asks for more without a scroll, once after each addition, while the end is in view', async () => {
    const { heard, scroll, draw } = setup();
    scroll('shown', 0, 700);
    const before = heard.length;
    await draw(['arroz']);
    // Triggers another check, which must not ask twice for the same addition.
    window.dispatchEvent(new Event('resize'));
    expect(heard).toHaveLength(before + 1);
    await draw(['arroz', 'feijão']);
    expect(heard).toHaveLength(before + 2);
    // Moves the end out of view, so the next addition asks for nothing.
    scroll('shown', 500);
    await draw(['arroz', 'feijão', 'milho']);
    expect(heard).toHaveLength(before + 2);
  });

  it('ignores the scrolling of a covered page', () => {
    const { heard, scroll } = setup();
    // This area comes first in the document, so a plain search for the class would find it instead
    // of the area around the list.
    scroll('covered', 0);
    expect(heard).toEqual([]);
  });

  it('counts what is chosen on the filter page, and offers the first quick filter', () => {
    const { heard, pills, press } = setup([
      grupo('EXTERNAL', { checked: true, count: 0 }, { count: 12 }),
      grupo('INTERNAL', { checked: true }, { checked: true }, {}),
      grupo('EXTERNAL', {}, {}),
      grupo('INTERNAL', { checked: true }),
    ]);
    // The internal groups have 2 + 1 checked options. A count of 0 isn't shown, and the second
    // external group is left out.
    expect(pills()).toEqual(['Filtros 3*', 'EXTERNAL 0*', 'EXTERNAL 1 12']);
    press(0);
    press(1);
    press(2);
    expect(heard).toMatchObject(['all filters', { value: '0', checked: false }, { value: '1', checked: true }]);
  });

  it.each([
    { name: 'no filters', filters: [], shown: [] },
    { name: 'none chosen', filters: [grupo('INTERNAL', {})], shown: ['Filtros'] },
    { name: 'quick filters alone', filters: [grupo('EXTERNAL', {})], shown: ['EXTERNAL 0'] },
  ])('pills with $name', ({ filters, shown }) => {
    expect(setup(filters).pills()).toEqual(shown);
  });
});
