/*
 * Gathers the demo store's example calls for the catalogue in one exported list. Plain reads are
 * kept as bare URLs and turned into `GET` entries, while calls that need a customer, a body or
 * some preparation are written out as full entries after them.
 */
import type { Exemplo } from '../exemplo.ts';

/**
 * The body of the last example repeats this number as `cliente_id`, so change both together.
 */
const cliente = 1001;
/**
 * Some URLs below have no distribution centre in their path, so they are spelled out instead of
 * starting with this prefix.
 */
const FC = '/filial/1/centro_distribuicao/1/loja';

/**
 * Put a URL here only if a `GET` without customer, body or preparation is enough, because the
 * mapping below adds nothing but the method.
 */
const leituras = [
  `${FC}/classificacoes_mercadologicas/departamentos/arvore`,
  `${FC}/classificacoes_mercadologicas/departamentos/10/produtos?page=2&`,
  `${FC}/classificacoes_mercadologicas/secoes/51/produtos/ativos?page=1&orderby=produto.preco:asc&marca=Serra Verde`,
  `${FC}/classificacoes_mercadologicas/departamentos/10/produtos/filtro`,
  `${FC}/classificacoes_mercadologicas/secoes/51/produtos/ativos/filtro`,
  `${FC}/produtos/tag/3`,
  `${FC}/vitrines/produtos/disponiveis?oferta_exclusiva=false`,
  `${FC}/vitrines/401/produtos`,
  `${FC}/vitrines/dedicadas`,
  `${FC}/ofertas_exclusivas/produtos`,
  `${FC}/ofertas/tag/festival-do-sabor/produtos?page=3`,
  `${FC}/ofertas/9501/produtos?page=1&orderby=oferta.preco_oferta:asc`,
  `${FC}/produtos/em-oferta?page=1`,
  `${FC}/produtos/em-oferta/filtro`,
  `${FC}/produtos/mais_vendidos`,
  `${FC}/colecoes/vigentes`,
  `${FC}/colecoes/301/produtos?page=1&`,
  `${FC}/colecoes/301/produtos/filtro`,
  '/loja/colecoes/301',
  `${FC}/buscas/produtos/termo/arroz+branco?page=1&`,
  `${FC}/buscas/produtos/termo/suco/rapida`,
  '/filial/1/loja/buscas/semelhantes/termo/arroz',
  `${FC}/produtos/9001/detalhes`,
  `${FC}/produtos/9101/similares_comparacao?limit=10`,
  `${FC}/produtos/9101/similares_comparacao/disponiveis?limit=10`,
  `${FC}/produtos/9001/associados?limit=10`,
  `${FC}/produtos/9001/combos_pertencente`,
  '/filial/1/loja/produtos/9001/avaliacoes',
];

/**
 * In `antes`, `void` discards the result of `numerar`, so the callback returns nothing.
 */
export const exemplosDeCatalogo: Exemplo[] = [
  ...leituras.map((endereco) => ({ chamada: `GET ${endereco}` })),
  { chamada: `GET ${FC}/buscas/filtro/1`, antes: ({ mundo }) => void mundo.catalogo.numerar('arroz') },
  { chamada: `GET ${FC}/produtos/favoritos`, cliente },
  { chamada: `GET ${FC}/produtos/favoritos/filtro`, cliente },
  { chamada: `GET ${FC}/classificacoes_mercadologicas/departamentos/50/produtos/favoritos?`, cliente },
  { chamada: `POST ${FC}/avisos/produto/9101/quando_chegar`, corpo: {} },
  {
    chamada: 'POST /filial/1/loja/produtos/solicitacao/adicionar',
    corpo: { produto: 'Tofu defumado', codigo_barras: '', observacao: '' },
    opcionais: ['codigo_barras', 'observacao'],
  },
  {
    chamada: 'WS POST /loja/produto-comentarios/add',
    cliente,
    corpo: { aprovado: false, avaliacao: '5', produto_id: 9001, descricao: 'Ótimo', cliente_id: 1001 },
  },
];
