/*
 * Renders the product strip with generated products and checks what the customer sees and can
 * press. `setup` configures the test module, creates the component and returns small readers of
 * its DOM, on which the tests build. The first two groups check the number of cards, the texts and
 * the layout. The last one sends mouse events to a product's link, to tell a press from a drag.
 */
import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { umProduto } from '@app/catalogue/presentation/produto.fixture';
import { provideBackEnds } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';

describe('product strip', () => {
  // `isMobile` is taken out of the inputs and goes to the providers as `isApp`. The component's
  // own `isMobile` input is never set here, so it keeps its default from `LayoutUtilsService`.
  const setup = (quantity: number, { isMobile = true, ...inputs }: Record<string, unknown> = {}) => {
    TestBed.configureTestingModule({ providers: [provideBackEnds({ isApp: Boolean(isMobile) })] });
    const fixture = TestBed.createComponent(CarouselProductComponent);
    const produtos = Array.from({ length: quantity }, (_, id) => umProduto({ id, produto_id: id + 1 }));
    // The caller's inputs are spread last, so that a case can replace the default label, for
    // example with an empty one.
    for (const [name, value] of Object.entries({ produtos, showMoreBtnLabel: 'Mais Produtos', ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    fixture.detectChanges();
    const strip: HTMLElement = fixture.nativeElement;
    // Returns null for an absent element, so that a case can tell a missing link or tile from an
    // empty one.
    const text = (selector: string) => strip.querySelector(selector)?.textContent.replace(/\s+/g, ' ').trim() ?? null;
    // A function, because the count grows when later frames draw more cards.
    return { strip, text, cards: () => strip.querySelectorAll('qor-card-produto').length };
  };

  // With the default limit of 10, 14 products leave 14 - 10 = 4 hidden, hence "mais 4". Exactly 10
  // products leave none, so there is no link.
  it.each([
    { products: 14, cards: 10, link: 'mais 4', tile: 'Mais Produtos' },
    { products: 14, showAll: true, cards: 10, link: 'ver todos', tile: 'Mais Produtos' },
    { products: 10, cards: 10, link: null, tile: 'Mais Produtos' },
    { products: 14, showMoreBtnLabel: '', cards: 10, link: null, tile: null },
    { products: 1, showAll: true, cards: 1, link: null, tile: null },
    { products: 14, isMobile: false, cards: 14, link: 'ver todos', tile: null },
    { products: 14, isMobile: false, showMoreBtnLabel: '', cards: 14, link: null, tile: null },
    { products: 14, isLoading: true, cards: 0, link: null, tile: null },
  ])('of $products products, $cards cards, link "$link", tile "$tile"', async (given) => {
    const { products, cards, link, tile, ...inputs } = given;
    const strip = setup(products, inputs);
    expect([strip.text('qor-carousel-header button'), strip.text('.more')]).toEqual([link, tile]);
    // The cards are awaited, unlike the texts above, because the first frame may draw only part of
    // them.
    await espero(() => expect(strip.cards()).toBe(cards));
  });

  it.each([
    { products: 1, wide: 1 },
    { products: 2, wide: 0 },
  ])('of $products products has $wide cards across its whole width', ({ products, wide }) => {
    // The child selector counts only horizontal cards directly inside the large strip, which a
    // single product gets and two don't.
    expect(setup(products).strip.querySelectorAll('.strip.lg > qor-card-produto.horizontal')).toHaveLength(wide);
  });

  it.each([
    { form: 'phone', isMobile: true, moved: 60 },
    { form: 'wide, which no drag moves', isMobile: false, moved: undefined },
  ])('opens a product with a press, but not when a drag ends on it: $form', async (given) => {
    const { strip } = setup(3, { isMobile: given.isMobile });
    await TestBed.inject(ApplicationRef).whenStable();
    // Replaces the navigation with a stub, so that a press is recorded without leaving the page.
    const open = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    const link = strip.querySelector('.descricao a');
    /**
     * Presses the mouse on a product, moves it and releases it. Returns whether the browser would follow the product's
     * link.
     */
    const mouse = (from: number, to: number) => {
      const fire = (type: string, clientX: number) => {
        const pointer = { pointerType: 'mouse', detail: 1, clientX, bubbles: true, cancelable: true };
        // Returns false if a listener cancels the event, which is how a click tells that its link
        // won't be followed.
        return link?.dispatchEvent(new PointerEvent(type, pointer));
      };
      for (const type of ['pointerdown', 'mousedown']) fire(type, from);
      for (const type of ['mousemove', 'mouseup']) fire(type, to);
      return fire('click', to);
    };
    // Dragging from 100 to 40 scrolls the phone's strip by 100 - 40 = 60 pixels. The wide form has
    // no `.strip` element, so its `scrollLeft` is undefined.
    expect([mouse(100, 40), strip.querySelector('.strip')?.scrollLeft]).toEqual([false, given.moved]);
    expect(open).not.toHaveBeenCalled();
    // A movement of 3 pixels still counts as a press. The single call expected below also proves
    // that the drag before it opened nothing.
    mouse(40, 43);
    expect(open).toHaveBeenCalledOnce();
  });
});
