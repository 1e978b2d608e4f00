/*
 * Renders `ListaProdutosSelecionadosComponent` with lines made by two small builders, then checks
 * what the customer reads and which ids it emits. Each test passes its lines to `setup`, which
 * also runs the first change detection; an input set later needs another `detectChanges`. The
 * question before a removal appears outside the component, so tests look for it in `target` and
 * not in `list`.
 */
import { TestBed } from '@angular/core/testing';
import { ListaProdutosSelecionadosComponent } from '@app/catalogue/presentation/item-carrinho/lista-produtos-selecionados.component';
import { umaOferta, umProduto } from '@app/catalogue/presentation/produto.fixture';
import { type ComboCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';
import { provideBackEnds } from '@app/testing/back-ends';

/**
 * `changes` is spread last, so a test can override any default, even the ids.
 */
const item = (item_id: number, changes: Partial<ItemCarrinho> = {}): ItemCarrinho => ({
  ...umProduto({ descricao: `Produto ${item_id}` }),
  item_id,
  mercadoria_id: item_id,
  quantidade: 1,
  ...changes,
});

const combo = (nome: string): ComboCarrinho => ({
  id: 1,
  oferta_id: 5,
  nome,
  classe_oferta: 'combo-qor',
  preco_oferta: 10,
  preco_antigo: 12,
  quantidade_itens: 2,
  quantidade_maxima: 2,
  produtos: [],
});

describe('lines of a cart', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';
  beforeEach(() => document.body.append(target));
  afterEach(() => target.remove());

  const setup = (...produtos: ItemCarrinho[]) => {
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    const fixture = TestBed.createComponent(ListaProdutosSelecionadosComponent);
    // `produtosAgrupados` is a required input: without a value, the first change detection would
    // throw.
    fixture.componentRef.setInput('produtosAgrupados', { departamento: 'Combos', produtos });
    fixture.detectChanges();
    return { fixture, list: fixture.nativeElement as HTMLElement, lines: fixture.componentInstance };
  };

  // The angle brackets are deliberate: if the name were inserted as HTML, "<Extra Forte>" would
  // become a tag and vanish from the text.
  it.each([
    { of: 'a product', line: item(3, { descricao: 'Café <Extra Forte> 500g' }) },
    { of: 'a combo', line: item(3, { combo: combo('Café <Extra Forte> 500g') }) },
  ])('asks with the whole name before $of is removed', ({ line }) => {
    const { list, lines } = setup(line);
    const removed: number[] = [];
    lines.deleteItemClick.subscribe((id) => removed.push(id));
    list.querySelector<HTMLElement>('button[aria-label="Remover"]')?.click();
    // The question isn't part of the fixture's own view, so the whole application must be
    // refreshed before it can be read.
    TestBed.tick();

    expect(target.querySelector('.sub-title')?.textContent).toBe('Café <Extra Forte> 500g');
    [...target.querySelectorAll('button')].find(({ textContent }) => textContent.includes('Sim'))?.click();
    // For the combo this must be the line's `item_id`, 3, and not the combo's own `id`, 1.
    expect(removed).toEqual([3]);
  });

  it('can’t be changed in a disabled list', () => {
    const { list, fixture } = setup(item(2), item(3, { combo: combo('X') }));
    fixture.componentRef.setInput('disabled', true);
    fixture.detectChanges();
    // Presses the quantity buttons as well as the remove buttons: both quantities must stay 1, and
    // no question may appear.
    for (const button of list.querySelectorAll('button')) button.click();
    TestBed.tick();
    expect(Array.from(list.querySelectorAll('input'), ({ value }) => value)).toEqual(['1', '1']);
    expect(target.textContent).toBe('');
  });

  it('show for a combo its price times its quantity', () => {
    const { list } = setup(item(2, { combo: combo('X'), quantidade: 2 }));
    // The quantity comes from the line: 10 × 2 = 20,00. `\s` also matches the non-breaking space
    // that currency formatting puts after "R$".
    expect(list.textContent).toMatch(/Total:\s*R\$\s20,00/);
  });

  const meioQuilo = { unidade_sigla: 'KG', possui_unidade_diferente: true, quantidade_unidade_diferente: 0.5 };
  const atacarejo = umaOferta({
    tipo_oferta_id: TipoOferta.OFERTA_ATACAREJO,
    preco_antigo: 9,
    preco_oferta: 8.2,
    faixas_precos: [{ id: 'a', quantidade: 6, valor: 7.22 }],
  });
  // By weight, a unit is 0.5 kg: 3 units cost 3 × 8.48 = 25.44 and weigh 1.5 kg. For the wholesale
  // offer, 6 units reach the price of 7.22, and the discount is measured from 8.20, not from 9:
  // 0.98 / 8.20 = 11.95%. With 2 units of an offer that needs 3, no old price is shown.
  it.each<{ of: string; line: Partial<ItemCarrinho>; shown: string[]; bought: string }>([
    {
      of: 'a product by weight',
      line: { ...meioQuilo, preco: 8.48, quantidade: 3, oferta: umaOferta({ preco_antigo: 9.98, preco_oferta: 8.48 }) },
      shown: ['qor-tag: -15.03%', 's: R$ 9,98 | 500g', 'span: R$ 8,48 | 500g', 'b: R$ 25,44'],
      bought: '1,5kg',
    },
    {
      of: 'a wholesale offer',
      line: { preco: 7.22, preco_base: 8.2, quantidade: 6, oferta: atacarejo },
      shown: ['qor-tag: -11.95%', 's: R$ 8,20 | un', 'span: R$ 7,22 | un', 'b: R$ 43,32'],
      bought: '6 unidades',
    },
    {
      of: 'an offer for a larger quantity',
      line: { preco: 9.99, quantidade: 2, oferta: umaOferta({ quantidade_minima: 3 }) },
      shown: ['qor-tag: 0%', 'span: R$ 9,99 | un', 'b: R$ 19,98'],
      bought: '2 unidades',
    },
  ])('show what a unit of $of costs now, and how much was bought', ({ line, shown, bought }) => {
    const { list, fixture } = setup(item(1, { em_oferta: true, ...line }));
    const prices = Array.from(
      list.querySelectorAll('qor-tag, .precos > *'),
      ({ localName, textContent }) => `${localName}: ${textContent.replace(/\s+/g, ' ').trim()}`,
    );
    expect(prices).toEqual(shown);
    fixture.componentRef.setInput('editable', false);
    fixture.detectChanges();
    expect(list.querySelector('.quantidade')?.textContent).toBe(bought);
  });

  it('begin with the combos, and have dividers only between products', () => {
    // Combos and products alternate here, so the expected order proves both the grouping and that
    // no divider follows a combo.
    const { list } = setup(item(1), item(2, { combo: combo('X') }), item(3), item(4, { combo: combo('Y') }));
    const order = Array.from(list.children, ({ localName }) => localName.replace('qor-card-produto-', ''));
    expect(order).toEqual(['h2', 'combo', 'combo', 'lista', 'hr', 'lista']);
  });
});
