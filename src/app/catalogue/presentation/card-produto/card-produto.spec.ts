/*
 * Drives the full product card through its rendered elements. One table checks what a press on "+"
 * emits for the cart, the other where a press on the remaining parts leads. `setup` draws a card
 * with a stubbed router and records its outputs, and the cases vary the product, the cart and the
 * inputs. The clock is fake, so a press can let 300 ms pass without waiting.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { umaOferta, umProduto } from '@app/catalogue/presentation/produto.fixture';
import { type Produto } from '@app/core/models/produto';
import { provideBackEnds } from '@app/testing/back-ends';

/**
 * The id and the slug return in the path `/colecoes/3/vegano` that the last case expects.
 */
const colecoes = [{ id: 3, slug: 'vegano', descricao: 'Produtos Veganos', descricao_resumida: 'Vegano' }];

describe('product card', () => {
  beforeEach(() => {
    // Must come before the card is created, so that timers which it starts run on the fake clock.
    vi.useFakeTimers();
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
  });
  afterEach(() => vi.useRealTimers());

  // `produto` overrides single fields of the fixture product, whose id the cases expect to be 7.
  // `inputs` holds further inputs of the card by name.
  const setup = (produto: Partial<Produto>, inputs: Record<string, unknown> = {}) => {
    // The stub keeps the router from really navigating, so no routes are needed, and its calls
    // tell which links were opened.
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    const fixture = TestBed.createComponent(CardProdutoComponent);
    const heard: unknown[] = [];
    const changes: ProdutoAlterado[] = [];
    fixture.componentInstance.produtoChanged.subscribe((change) => changes.push(change));
    fixture.componentInstance.addListClick.subscribe(({ produto_id }) => heard.push(['list', produto_id]));
    fixture.componentInstance.aviseMeClick.subscribe((produtoId) => heard.push(['notify', produtoId]));
    // All inputs are set before the first change detection, so the card is drawn with its final
    // data at once.
    for (const [name, value] of Object.entries({ produto: umProduto(produto), ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    fixture.detectChanges();
    const press = (selector: string) => {
      (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(selector)?.click();
      vi.advanceTimersByTime(300);
    };
    // The text is taken here, before a press, and doesn't show later changes. `opened` is a
    // function because the presses come after `setup` has returned.
    const text = (fixture.nativeElement as HTMLElement).textContent;
    return { press, text, heard, changes, opened: () => navigate.mock.calls.map(([url]) => url) };
  };

  // Without a cart, the line's id falls back to the product's id 7, and the quantity goes from 0
  // to 1. In the second case the cart line wins: id 900, note "verde" and 2 + 1 = 3, while the
  // product's own `quantidade` of 9 is ignored. In the third, the product's `item_id` 800 takes
  // precedence over the line's 900, yet the quantity still comes from the cart, 2 + 1 = 3.
  it.each([
    {
      name: 'not in the cart',
      produto: { observacao: 'maduro' },
      produtosNoCarrinho: null,
      ...{ item_id: 7, observacao: 'maduro', quantity: 1 },
    },
    {
      name: 'in the cart, with id and note of the line',
      produto: { observacao: 'maduro', quantidade: 9 },
      produtosNoCarrinho: { 7: { item_id: 900, quantidade: 2, observacao: 'verde' } },
      ...{ item_id: 900, observacao: 'verde', quantity: 3 },
    },
    {
      name: 'with an `item_id` of its own',
      produto: { item_id: 800 },
      produtosNoCarrinho: { 7: { item_id: 900, quantidade: 2, observacao: '' } },
      ...{ item_id: 800, observacao: '', quantity: 3 },
    },
  ])('"+" on a product $name', ({ produto, produtosNoCarrinho, item_id, observacao, quantity }) => {
    const { press, changes, opened } = setup(produto, { produtosNoCarrinho });
    press('qor-spin .step:last-child button');
    // `toMatchObject` also compares the length of the array, so a second emission for the same
    // press would fail. Fields that aren't named here may have any value.
    expect(changes).toMatchObject([{ quantity, produto: { produto_id: 7, item_id, observacao } }]);
    expect(opened()).toEqual([]);
  });

  const PRODUCT = '/produto/7/acucar-refinado-1-kg';
  // `disableClick` takes away the link of the product itself, but a press on a collection tag
  // still opens the collection.
  it.each([
    { press: '.descricao a', opens: [PRODUCT] },
    { press: '.descricao a', disableClick: true, opens: [] },
    { press: 'qor-produto-preco-oferta-tag a', opens: [] },
    { press: '.lista button', opens: [], heard: [['list', 7]] },
    { press: '.avise-me button', disponivel: false, opens: [], heard: [['notify', 7]] },
    { press: 'qor-tag a', opens: ['/oferta/preco-baixo'] },
    { press: 'qor-tag a', tag: '', opens: [] },
    { press: 'qor-tag-collection a', disableClick: true, opens: ['/colecoes/3/vegano'] },
  ])('a press on $press opens $opens', ({ press, opens, heard = [], disableClick = false, disponivel = true, tag }) => {
    // A case that names no `tag` passes no override, so the fixture's own tag applies, as in the
    // one that opens `/oferta/preco-baixo`.
    const oferta = umaOferta(tag === undefined ? {} : { tag });
    const card = setup({ oferta, colecoes, disponivel }, { disableClick });
    expect(card.text.includes('Produto indisponível')).toBe(!disponivel);
    card.press(press);
    // Comparing both lists together also catches a side effect: the list button must emit the
    // product's id 7 and open nothing.
    expect([card.opened(), card.heard]).toEqual([opens, heard]);
  });
});
