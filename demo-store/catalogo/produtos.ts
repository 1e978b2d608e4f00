/*
 * Builds the demo store's products and derives their variants. Hand-written products and the text
 * lines of each section both go through `base`, and `criarProdutos` then puts the campaigns'
 * offers on some of them. Boxes and the assortments of other centres are derived from finished
 * products as copies, so the originals keep their prices. Offer prices are computed from the
 * product's current price, so a price change must be followed by a new offer.
 */
import type { Oferta, Produto } from '@app/core/models/produto';
import { campanhas, colecoes, type Campanha, COMBO_ID, departamentos } from './dados.ts';

/**
 * NFD splits an accented letter into the letter and its mark. This must happen before the filter
 * for `a-z0-9`, which would otherwise drop the whole letter: "Pão Francês" becomes "pao-frances".
 * Punctuation vanishes without a gap, so "1,5L" becomes "15l".
 */
export const slug = (texto: string) =>
  texto
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replace(/[^a-z0-9 ]/g, '')
    .trim()
    .replace(/\s+/g, '-');

/**
 * Rounds to cents. `toFixed` corrects a number such as 1.005, which is stored as slightly less and would be rounded
 * down.
 */
export const centavos = (valor: number) => Math.round(Number((valor * 100).toFixed(6))) / 100;

/**
 * Fills in the defaults, which callers override by spreading the result first. The link is
 * computed here, so overriding `descricao` later would leave the old link. An empty `imagem` stays
 * empty instead of becoming ".svg". The quantity sold is derived from the id and so is the same on
 * each run: 9001 gives 333037 % 500 = 37.
 */
const base = (
  produto_id: number,
  descricao: string,
  imagem: string,
  preco: number,
  unidade: string,
  secao: number,
): Produto => ({
  // The record's own id. No product has this number, so the store finds nothing if the app sends it as a product's id.
  id: 100_000 + produto_id,
  produto_id,
  descricao,
  link: slug(descricao),
  imagem: imagem && `${imagem}.svg`,
  disponivel: true,
  em_oferta: false,
  preco,
  preco_original: preco,
  exibe_preco_original: false,
  unidade_sigla: unidade,
  possui_unidade_diferente: unidade === 'KG',
  quantidade_unidade_diferente: unidade === 'KG' ? 0.5 : 0,
  quantidade_minima: 1,
  quantidade_maxima: 20,
  quantidade_vendida: (produto_id * 37) % 500,
  classificacao_mercadologica_id: secao,
  colecoes: colecoes
    .filter(({ secoes }) => secoes.includes(secao))
    .map(({ id: colecao, descricao: nome, descricao_resumida, icone }) => ({
      id: colecao,
      descricao: nome,
      descricao_resumida,
      slug: slug(nome),
      icone: `http://localhost:4400/files/icones/${icone}.svg`,
    })),
  permitir_observacao_na_compra: false,
  // Leafy vegetables (section 13) have a `tipo` of their own: the store refuses a cart change with the wrong one.
  tipo: secao === 13 ? 2 : 1,
});

/** Products that tests use by their id. */
const especiais = (): Produto[] => [
  { ...base(9001, 'Cesta Café da Manhã', 'pot-of-food', 12.5, 'UN', 21), quantidade_maxima: 10 },
  {
    ...base(9002, 'Granola Artesanal a Granel', 'bowl-with-spoon', 39.9, 'KG', 54),
    quantidade_unidade_diferente: 0.25,
  },
  { ...base(9003, 'Pão Francês', 'bread', 6, 'UN', 21), permitir_observacao_na_compra: true },
  { ...base(9004, 'Picanha Bovina em Peça', 'cut-of-meat', 79.9, 'KG', 31), permitir_observacao_na_compra: true },
  {
    ...base(9005, 'Cerveja Puro Malte 350ml', 'beer-mug', 4.49, 'UN', 64),
    volume_principal: { quantidade: 12 },
    quantidade_maxima: 48,
  },
  {
    ...base(9006, 'Água de Coco 200ml', 'coconut', 3.99, 'UN', 63),
    volume_principal: { quantidade: 12 },
    quantidade_maxima: 60,
  },
  {
    ...base(9007, 'Sabão Líquido Concentrado 3L', 'lotion-bottle', 32.9, 'UN', 72),
    unidade_fracao: { fracao: 1, preco: 10.97, quantidade: 3, sigla: 'L' },
  },
  {
    ...base(9008, 'Azeite Extravirgem 500ml', 'olive', 42.9, 'UN', 53),
    unidade_fracao: { fracao: 1, preco: 85.8, quantidade: 0.5, sigla: 'L' },
  },
  base(9009, 'Produto da Casa sem Foto', '', 9.9, 'UN', 53),
  base(
    9010,
    'Água Mineral Natural Alcalina com Sabor de Maracujá, Limão-siciliano e Hortelã — Edição Especial de Verão 1,5L',
    'potable-water',
    7.9,
    'UN',
    63,
  ),
  ...[9101, 9102, 9103, 9104, 9105].map((id, n) => ({
    ...base(
      id,
      ['Geleia de Amora 230g', 'Chá Gelado 300ml', 'Torrada Integral 140g', 'Patê de Atum 150g', 'Feijão Rajado 1kg'][
        n
      ] ?? '',
      ['jar', 'bubble-tea', 'bread', 'canned-food', 'beans'][n] ?? '',
      8.9 + n,
      'UN',
      [53, 63, 21, 53, 52][n] ?? 53,
    ),
    disponivel: false,
  })),
  { ...base(9201, 'Geleia de Morango 230g', 'jar', 9.4, 'UN', 53) },
  { ...base(9202, 'Chá Gelado de Pêssego 300ml', 'bubble-tea', 5.9, 'UN', 63), quantidade_maxima: 1 },
  { ...base(9203, 'Torrada Tradicional 140g', 'bread', 6.4, 'UN', 21), quantidade_maxima: 10 },
  { ...base(9204, 'Feijão Carioca Serra Verde 1kg', 'beans', 8.2, 'UN', 52) },
];

/**
 * The campaign's own fields are spread after the three quantities and can override them, but
 * before the prices, which therefore always come from the product.
 */
const sob = (campanha: Campanha, produto: Produto): Oferta => {
  // Takes out the fields that are only input for the calculation, so that the spread of `oferta`
  // doesn't copy them into the offer.
  const { desconto, faixas, secoes: _secoes, ...oferta } = campanha;
  // `desconto` is a fraction, not a percentage: 0.2 turns a price of 12.50 into 10.00.
  const preco_oferta = centavos(produto.preco * (1 - desconto));
  // Undefined for a product without `unidade_fracao`, whose offer then gets no
  // `preco_antigo_fracao`.
  const litros = produto.unidade_fracao?.quantidade;
  // Without tiers this is empty, and `menor_preco` is simply the offer price.
  const precos = (faixas ?? []).map(([, parte]) => centavos(produto.preco * (1 - parte)));
  return {
    quantidade_minima: 1,
    quantidade_pagar: 0,
    quantidade_maxima: produto.quantidade_maxima,
    ...oferta,
    preco_antigo: produto.preco,
    preco_oferta,
    menor_preco: Math.min(preco_oferta, ...precos),
    preco_original: preco_oferta,
    exibe_preco_original: false,
    ...(litros && {
      preco_antigo_fracao: centavos(produto.preco / litros),
      preco_oferta_fracao: centavos(preco_oferta / litros),
    }),
    faixas_precos:
      faixas?.map(([quantidade, parte]) => {
        const valor = centavos(produto.preco * (1 - parte));
        // The id is unique within an offer only while no two tiers have the same quantity.
        return {
          id: `${oferta.oferta_id}-${quantidade}`,
          quantidade,
          valor,
          preco_oferta_fracao: litros ? centavos(valor / litros) : valor,
        };
      }) ?? null,
  };
};

/**
 * Leaves `preco` at the regular price. Applying a campaign again therefore replaces the offer and
 * doesn't add up the discounts.
 */
export const emOferta = (produto: Produto, campanha: Campanha): Produto => ({
  ...produto,
  em_oferta: true,
  oferta: sob(campanha, produto),
});

/** A product's id plus this number is the id of a box of this product. */
export const CAIXAS = 50_000;

/**
 * Drops the single product's offer, since its prices don't fit a box. Six units cost as much as
 * 5.5: a price of 12.50 becomes 68.75.
 */
export const emCaixa = ({ oferta: _, ...produto }: Produto): Produto => {
  const preco = centavos(produto.preco * 5.5);
  const descricao = `${produto.descricao} — Caixa com 6`;
  return {
    ...produto,
    id: CAIXAS + produto.id,
    produto_id: CAIXAS + produto.produto_id,
    descricao,
    link: slug(descricao),
    preco,
    preco_original: preco,
    em_oferta: false,
  };
};

/**
 * Ids follow the position of the line, so a line inserted in the middle shifts the ids of all
 * later products in the section.
 */
const daSecao = (secao: number, linhas: string, primeiro: number): Produto[] =>
  linhas.split('\n').map((linha, n) => {
    // Missing fields become empty strings, and an empty price becomes 0.
    const [imagem = '', descricao = '', preco = '', unidade = ''] = linha.split('|').map((campo) => campo.trim());
    return base(primeiro + n, descricao, imagem, Number(preco), unidade, secao);
  });

export const criarProdutos = (): Produto[] => {
  const secoes = departamentos.flatMap(({ secoes: lista }) => lista);
  // Section 21 starts at id 12100. A section has room for 100 lines before its ids run into those
  // of the next number.
  const prateleiras = secoes.flatMap(({ id, linhas }) => daSecao(id, linhas, 10_000 + id * 100));
  const produtos = [...especiais(), ...prateleiras];
  // Picks every `cada`-th product of a section, starting with the second: 3 takes positions 1, 4
  // and 7. The `1 % cada` makes 1 take all products, because `n % 1` is 0 and never 1. Positions
  // count the special products first.
  const ofertas = campanhas.flatMap((campanha) =>
    campanha.secoes.flatMap(([secao, cada]) =>
      produtos
        .filter(({ classificacao_mercadologica_id }) => classificacao_mercadologica_id === secao)
        .filter((_, n) => n % cada === 1 % cada)
        .map(({ produto_id }) => [produto_id, campanha] as const),
    ),
  );
  // If several campaigns pick the same product, the last one in `campanhas` wins, because a later
  // entry overwrites an earlier one.
  const ofertaDe = new Map(ofertas);
  return produtos.map((produto) => {
    const campanha = ofertaDe.get(produto.produto_id);
    return campanha ? emOferta(produto, campanha) : produto;
  });
};

/** All stores but the main store (1) have fewer products, at higher prices. */
export const doCentro = (produtos: Produto[], centro: number): Produto[] => {
  // Returns the same array, not a copy.
  if (centro === 1) return produtos;
  const fator = 1 + centro * 0.02;
  // Special products stay in all stores. Of the others, those with an id divisible by 4 are
  // missing: 12100 is left out, 12101 stays.
  return produtos
    .filter(({ produto_id }) => produto_id < 10_000 || produto_id % 4 !== 0)
    .map((produto) => {
      // Centre 2 has the factor 1.04, so 12.50 becomes 13.00.
      const preco = centavos(produto.preco * fator);
      const outro = { ...produto, preco, preco_original: preco };
      // `outro` still carries the offer for the old price, so the campaign is looked up to compute
      // it again.
      const campanha = campanhas.find(({ oferta_id }) => oferta_id === produto.oferta?.oferta_id);
      return campanha ? emOferta(outro, campanha) : outro;
    });
};

/**
 * Both ids belong to special products. `quantidade_itens` below must match the length of this
 * list.
 */
export const comboIds = [9001, 9003];
export const COMBO = {
  id: COMBO_ID,
  oferta_id: COMBO_ID,
  nome: 'Combo Café da Manhã',
  classe_oferta: 'combo-qor',
  quantidade_itens: 2,
  quantidade_maxima: 2,
};
