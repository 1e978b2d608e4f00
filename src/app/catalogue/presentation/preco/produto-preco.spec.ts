/*
 * Checks the price display as a customer reads it, and the offer titles on their own. The first
 * two tables render the whole price component with records from the fixture and compare its
 * visible texts, in document order, with a list. The third calls the title pipe directly, without
 * rendering. A change in a nested price component can therefore fail the tests here.
 */
import { TestBed } from '@angular/core/testing';
import { OfferTitlePipe } from '@app/catalogue/presentation/preco/offer-title.pipe';
import { ProdutoPrecoComponent } from '@app/catalogue/presentation/preco/produto-preco.component';
import { umaOferta, umProduto } from '@app/catalogue/presentation/produto.fixture';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';
import { provideBackEnds } from '@app/testing/back-ends';

const { PRODUTO_COM_DESCONTO, COMPRE_A_GANHE_B, COMBO_DE_PRODUTOS, LEVE_E_PAGUE, OFERTA_ATACAREJO } = TipoOferta;

const faixas = [
  { id: 'a', quantidade: 1, valor: 7.77, preco_oferta_fracao: 1.55 },
  { id: 'b', quantidade: 2, valor: 7.75, preco_oferta_fracao: 1.54 },
  { id: 'c', quantidade: 3, valor: 7.65, preco_oferta_fracao: 1.53 },
];
/**
 * This lowest price equals none of the tiers in `faixas`, so a 7,55 next to those tiers would mean
 * that the single main price was drawn.
 */
const atacarejo = { tipo_oferta_id: OFERTA_ATACAREJO, classe_oferta: 'oferta-atacarejo', menor_preco: 7.55 };
/**
 * Paying 2 of 3 units at the fixture's 9.99 makes 19.98 / 3 = 6.66 for each.
 */
const leve3 = { tipo_oferta_id: LEVE_E_PAGUE, quantidade_minima: 3, quantidade_pagar: 2, menor_preco: 6.66 };
/**
 * `fracao` and `sigla` form the "5L" after the slash. The price of 2 appears in no expected text,
 * because the offer brings its own prices per fraction.
 */
const litro = { fracao: 5, sigla: 'L', preco: 2, quantidade: 1 };
/**
 * A product sold by the half kilo: 8.90 per KG times 0.5 is 4.45, and the card shows both amounts.
 */
const meioQuilo: Partial<Produto> = {
  preco: 4.45,
  preco_original: 8.9,
  exibe_preco_original: true,
  unidade_sigla: 'KG',
  possui_unidade_diferente: true,
  quantidade_unidade_diferente: 0.5,
};

describe('price of a product', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideBackEnds()] }));

  // Renders the component and returns the texts of its prices, unit prices and offer tags. A tag
  // with nothing to say draws no anchor, so it is absent from the list instead of adding an empty
  // string.
  const shown = (produto: Produto, inputs: Record<string, unknown>) => {
    const fixture = TestBed.createComponent(ProdutoPrecoComponent);
    // The inputs have to be set before the first change detection, because reading the required
    // `produto` without a value throws.
    for (const [name, value] of Object.entries({ produto, ...inputs })) fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
    const parts = fixture.nativeElement.querySelectorAll(
      'qor-produto-preco-valor, qor-produto-preco-unidade, qor-produto-preco-oferta-tag a',
    );
    // The pattern `\s` also matches line breaks and non-breaking spaces, so the expected texts can
    // use plain spaces.
    return Array.from(parts as NodeListOf<HTMLElement>, ({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
  };

  // The wholesale rows differ by the number of tiers: one gives a title and a single price, three
  // give a tag and a price each until the limit of 2 cuts the last, and null gives no tag at all.
  it.each([
    { name: 'no offer', produto: {}, shown: ['R$ 9,99 /un'] },
    { name: 'by weight', produto: meioQuilo, shown: ['R$ 4,45 /500g', 'R$ 8,90/kg'] },
    { name: 'a discount', produto: { oferta: umaOferta() }, shown: ['R$ 9,99 10% OFF', 'R$ 8,99 /un'] },
    {
      name: 'an offer record that the product does not count as its offer',
      produto: { oferta: umaOferta(leve3), em_oferta: false },
      shown: ['R$ 9,99 /un', 'LEVE 3, PAGUE 2', 'R$ 6,66 /un'],
    },
    {
      name: 'a wholesale price',
      produto: { oferta: umaOferta({ ...atacarejo, faixas_precos: [{ id: 'a', quantidade: 5, valor: 7.55 }] }) },
      shown: ['R$ 8,99 /un', 'a cada 5 por', 'R$ 7,55 /un'],
    },
    {
      name: 'wholesale prices',
      produto: { oferta: umaOferta({ ...atacarejo, faixas_precos: faixas }) },
      shown: ['R$ 8,99 /un', '1 por', 'R$ 7,77 /un', '2 por', 'R$ 7,75 /un'],
    },
    {
      name: 'a wholesale offer without its prices',
      produto: { oferta: umaOferta({ ...atacarejo, faixas_precos: null }) },
      shown: ['R$ 8,99 /un', 'R$ 7,55 /un'],
    },
    {
      name: 'an offer that does not know the old price',
      produto: { oferta: umaOferta({ ...leve3, preco_antigo: 0 }) },
      shown: ['LEVE 3, PAGUE 2', 'R$ 6,66 /un'],
    },
  ])('on a card: $name', ({ produto, shown: expected }) => {
    // A size other than the large one is what makes the component behave as a card.
    expect(shown(umProduto(produto), { tamanho: 'pequeno', faixasParaMostrar: 2 })).toEqual(expected);
  });

  // The default limit of three tiers applies here, so none is cut. Only the wording depends on the
  // screen, with a singular for 1.
  it.each([
    { isDesktop: false, labels: ['1 UNIDADE', '2 UNIDADES', '3 UNIDADES'] },
    { isDesktop: true, labels: ['1 por', '2 por', '3 por'] },
  ])('on the product page, wide screen $isDesktop: each wholesale price with that of a litre', (given) => {
    const oferta = umaOferta({ ...atacarejo, faixas_precos: faixas, preco_antigo_fracao: 1.8 });
    const [one, two, three] = given.labels;
    expect(shown(umProduto({ oferta, unidade_fracao: litro }), { isDesktop: given.isDesktop })).toEqual([
      ...['R$ 8,99 /un', 'R$ 1,80/5L'],
      ...[one, 'R$ 7,77 /un', 'R$ 1,55/5L'],
      ...[two, 'R$ 7,75 /un', 'R$ 1,54/5L'],
      ...[three, 'R$ 7,65 /un', 'R$ 1,53/5L'],
    ]);
  });

  // The rows lie on both sides of a half: 249 of 1990 cents is 12.51% and becomes 13, while 124 of
  // 1000 is 12.4% and becomes 12.
  it.each([
    { antigo: 1.2, oferta: 1.11, title: '8% OFF' }, // 7.5 % is 7.4999… in floating point, and still has to become 8
    { antigo: 19.9, oferta: 17.41, title: '13% OFF' },
    { antigo: 10, oferta: 8.76, title: '12% OFF' },
    { antigo: 10, oferta: 8.5, quantidade_minima: 3, title: '15% a partir da 3ª unidade' },
    { antigo: 0, oferta: 8.5, title: '' },
    { tipo: COMBO_DE_PRODUTOS, title: 'No combo' },
    { tipo: COMPRE_A_GANHE_B, title: '' },
  ])('$antigo → $oferta reads "$title"', ({ tipo, antigo, oferta, title, ...rest }) => {
    // The fallback has to be `??`: with `||` the old price of 0 would turn into 1, and the row
    // that expects an empty title would no longer test it.
    const record = umaOferta({
      tipo_oferta_id: tipo ?? PRODUTO_COM_DESCONTO,
      preco_antigo: antigo ?? 1,
      preco_oferta: oferta ?? 1,
      ...rest,
    });
    expect(new OfferTitlePipe().transform(record)).toBe(title);
  });
});
