/*
 * Holds the content of the demo store: institutional pages, iframes, banners, the sections of the
 * home page, recipes, notifications and short texts. Small builder functions fill in the usual
 * fields, and the exported lists pass just what differs. Records refer to each other by id, slug
 * or position, so a value changed in one list must be changed wherever it is repeated. Most of the
 * data is built once, when the module loads; the notifications are built at each call, because
 * their dates are relative to the present.
 */
import type { Notificacao } from '@app/core/models/notificacao';
import type { PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { addDays, subDays, subHours } from 'date-fns';

/**
 * The body of the pages that pass no `conteudo` of their own: pages 1 to 5 share it.
 */
const texto =
  '<p>O <b>Mercado Demo</b> nasceu como uma banca de feira.</p><ul><li>Produtos frescos</li><li>Preço justo</li><li>Gente da casa</li></ul>';

/** HTML with scripts, as a store's staff may paste it from elsewhere: the app must not run the scripts. */
const colado = `<h2 onclick="alert(1)">Áreas de entrega</h2><script>alert(2)</script>
<p>Consulte também a <a href="https://mercado-demo.example/mapa">página do mapa</a> ou <a href="javascript:alert(3)">este aviso</a>.</p>
<img src="http://localhost:4400/files/banner_imagens/hortifruti-largo.svg" alt="Horta" width="1200" height="400" onerror="alert(4)">
<table width="1400"><tr><th>Região</th><th>Segunda a sexta</th><th>Sábado</th><th>Domingo</th><th>Pedido mínimo</th></tr>
<tr><td>Centro</td><td>08:00 às 22:00</td><td>08:00 às 20:00</td><td>09:00 às 13:00</td><td>R$ 50,00</td></tr></table>
<p>Umapalavratãocompridaquenãocabenalinhadeumtelefoneequeprecisaserpartida.</p>`;

/**
 * `resto` is spread last, so it replaces the defaults above it: page 7 passes `conteudo: null` and
 * ends up with no content rather than with `texto`. Without `resto`, a page is internal, has no
 * link and has `exibir_aplicativo` on.
 */
const pagina = (
  id: number,
  titulo: string,
  slug: string,
  resto: Partial<PaginaInstitucional> = {},
): PaginaInstitucional => ({
  id,
  filial_id: 1,
  titulo,
  slug,
  conteudo: texto,
  exibir_aplicativo: true,
  tipo: 'interna',
  aplicacao: 'todos',
  link: null,
  ...resto,
});

/**
 * Besides plain pages, the list covers special cases: an external page that carries a link (4),
 * one with `exibir_aplicativo` off (5), one with the pasted HTML and a slug containing `&`, which
 * would split a query string unless encoded (6), and one without content (7).
 */
export const paginas: PaginaInstitucional[] = [
  pagina(1, 'Quem Somos', 'quem-somos'),
  pagina(2, 'Política de Privacidade', 'politica-de-privacidade'),
  pagina(3, 'Simulador de Frete', 'simulador-de-frete'),
  pagina(4, 'Trabalhe Conosco', 'trabalhe-conosco', { tipo: 'externa', link: 'https://mercado-demo.example/vagas' }),
  pagina(5, 'Só no Site', 'so-no-site', { exibir_aplicativo: false, aplicacao: 'site' }),
  pagina(6, 'Áreas & Horários', 'areas-&-horarios', { conteudo: colado }),
  pagina(7, 'Em Breve', 'em-breve', { conteudo: null }),
];

/**
 * Other data takes the URLs by position: the poster `clube` reads `iframes[1]` and a section of
 * `homeOmni` reads `iframes[0]`. Both repeat the id and `necessita_login` by hand, so a new entry
 * belongs at the end, and a change to an entry must be repeated there.
 */
export const iframes = [
  {
    id: 71,
    url: 'http://localhost:4400/files/pagina/sorteio.html',
    descricao_botao: 'Sorteio de Verão',
    icone_botao: 'wrapped-gift.svg',
    necessita_login: false,
  },
  {
    id: 72,
    url: 'http://localhost:4400/files/pagina/clube.html',
    descricao_botao: 'Clube Demo',
    icone_botao: '0',
    necessita_login: true,
  },
];

/**
 * `cartaz` joins a poster's name and its shape: `festival-largo` gives the image
 * `festival-largo.svg` and, with the last hyphen and what follows it cut off, the description
 * `festival`. If `details` is undefined, the key is left out altogether.
 */
const slide = (id: number, cartaz: string, model: string, details?: object) => ({
  id,
  src: `${cartaz}.svg`,
  description: cartaz.replace(/-\w+$/, ''),
  model,
  seconds: 4,
  nova_janela: false,
  ...(details && { details }),
});

/**
 * Each name is both a key of `alvos` and the first part of an image's file name, so a new poster
 * needs an entry in `alvos` and an image for each shape it is used in.
 */
type Cartaz = 'festival' | 'hortifruti' | 'cafe' | 'limpeza' | 'churrasco' | 'receitas' | 'veganos' | 'clube';

/**
 * `model` says what kind of target a slide has, and `details` carries the target's data. The
 * tuples follow the order of the last two parameters of `slide`, because `slides` spreads them
 * into that call. `clube` reads `iframes` while the module loads, so `iframes` must be declared
 * above.
 */
const alvos: Record<Cartaz, [model: string, details: object]> = {
  festival: ['Oferta', { id: 9509, slug: 'festival-do-sabor' }],
  hortifruti: ['Pagina', { id: 1, slug: 'quem-somos', link: '/departamentos/hortifruti' }],
  cafe: ['Produto', { id: 9001, produto_id: 9001, descricao: 'Cesta Café da Manhã' }],
  limpeza: ['Oferta', { id: 9506, slug: 'semana-da-limpeza' }],
  churrasco: ['Manual', { link: 'https://mercado-demo.example/churrasco' }],
  receitas: ['Receita', { id: 501, slug: 'arroz-de-domingo' }],
  veganos: ['Colecao', { id: 301, slug: 'produtos-veganos' }],
  clube: ['InjecaoIframe', { id: 72, url: iframes[1]?.url, necessita_login: true }],
};

/**
 * Numbers the slides one after another from `primeiro`: `slides('faixa', ['limpeza', 'receitas'],
 * 1011)` gives 1011 with `limpeza-faixa.svg` and 1012 with `receitas-faixa.svg`. The same poster
 * thus gets a different id in each place that shows it.
 */
export const slides = (forma: string, nomes: Cartaz[], primeiro: number) =>
  nomes.map((nome, n) => slide(primeiro + n, `${nome}-${forma}`, ...alvos[nome]));

/**
 * The starting ids are ten apart, so a list of more than ten slides would run into the ids of the
 * next. The requests in exemplos.ts name these keys in their addresses, as in
 * `banner/localizacao/vitrine-superior`.
 */
export const banners: Record<string, { slides: ReturnType<typeof slides>; porPagina: number }> = {
  'vitrine-superior': {
    slides: slides('largo', ['festival', 'hortifruti', 'cafe', 'churrasco', 'veganos'], 1001),
    porPagina: 1,
  },
  'vitrine-inferior': { slides: slides('faixa', ['limpeza', 'receitas', 'veganos', 'cafe'], 1011), porPagina: 2 },
  'classificacao-mercadologica': { slides: slides('largo', ['hortifruti', 'festival'], 1021), porPagina: 1 },
  'colecoes-e-colecoes-especificas': { slides: slides('largo', ['veganos', 'cafe'], 1031), porPagina: 1 },
  ofertas: { slides: slides('largo', ['festival', 'limpeza', 'churrasco'], 1041), porPagina: 1 },
  receitas: { slides: slides('largo', ['receitas', 'churrasco'], 1051), porPagina: 1 },
  'paginas-institucionais': { slides: slides('largo', ['hortifruti', 'cafe'], 1061), porPagina: 1 },
};

const tipo = (id: number, descricao: string, largura: number, altura_max: number, itens_por_pagina = 1) => ({
  id,
  descricao,
  largura,
  altura_max,
  itens_por_pagina,
});

/**
 * Two sections have no banners, and the grid adds its number of columns to what `tipo` returns,
 * since `tipo` has no parameter for it. The banner ids start at 1101, clear of those in `banners`,
 * which end at 1062. Iframe 73 exists only here, not in `iframes`.
 */
export const homeOmni = [
  {
    tipo_visualizacao: tipo(7, 'Preenchimento completo', 400, 540),
    banners: slides('alto', ['festival', 'hortifruti', 'cafe'], 1101),
    descricao: '',
    subtitulo: '',
    icone: '',
    link: '',
  },
  {
    tipo_visualizacao: tipo(1, 'Cashback', 0, 0),
    banners: [],
    descricao: 'Seu cashback',
    subtitulo: '',
    icone: '',
    link: 'pag_cashback',
  },
  {
    tipo_visualizacao: tipo(4, 'Horizontal pequeno', 600, 240, 2),
    banners: slides('faixa', ['veganos', 'cafe', 'limpeza', 'churrasco', 'receitas', 'clube'], 1111),
    descricao: 'Coleções',
    subtitulo: 'Escolhas para cada jeito de viver',
    icone: 'seedling.svg',
    link: 'pag_colecoes',
  },
  {
    tipo_visualizacao: { ...tipo(6, 'Grid', 400, 400), grid: { qt_colunas: 2 } },
    banners: slides('quadrado', ['hortifruti', 'festival', 'limpeza', 'cafe'], 1121),
    descricao: 'Destaques',
    subtitulo: '',
    icone: '',
    link: 'pag_departamentos',
  },
  {
    tipo_visualizacao: tipo(2, 'Quadrado', 400, 400, 3),
    banners: slides('quadrado', ['receitas', 'veganos', 'churrasco'], 1131),
    descricao: 'Inspire-se',
    subtitulo: '',
    icone: '',
    link: 'pag_receitas',
    iframe: { id: 71, url: iframes[0]?.url, necessita_login: false },
  },
  {
    tipo_visualizacao: tipo(4, 'Horizontal pequeno', 600, 240),
    banners: [],
    descricao: 'Fale conosco',
    subtitulo: 'Estamos aqui para ajudar',
    icone: '',
    link: 'pag_fale_conosco',
    iframe: { id: 73, url: null, necessita_login: false }, // without a URL: the title opens `link`
  },
];

/**
 * `lista_id` links a recipe to its key in `ingredientes`: 700 + 501 = 1201. The cast on
 * `link_video` keeps its type open to a string, where a bare null would allow only null.
 */
const receita = (id: number, descricao: string, figura: string, resto: object = {}) => ({
  id,
  descricao,
  imagem: `${figura}.svg`,
  icone: '',
  link_video: null as string | null,
  ingredientes: '<ul><li>2 xícaras de arroz</li><li>1 cebola picada</li><li>Sal a gosto</li></ul>',
  modo_de_preparo:
    '<ol><li>Refogue a cebola.</li><li>Junte o arroz e a água.</li><li>Cozinhe por 15 minutos.</li></ol>',
  qtd_ingredientes: 3,
  lista_id: 700 + id,
  ...resto,
});

/**
 * The names in the inner list take the ids 505 to 516 and are paired with the pictures by
 * position, so a name added in the middle needs its picture at the same position. A name beyond
 * the last picture gets `cook`. Only recipes 501 to 503 have a list in `ingredientes`.
 */
export const receitas = [
  receita(501, 'Arroz de Domingo', 'curry-rice', { link_video: 'https://www.youtube.com/watch/aqz-KE-bpKQ' }),
  receita(502, 'Salada da Horta', 'green-salad'),
  receita(503, 'Bolo da Vovó', '', { imagem: '', icone: 'birthday-cake.svg' }),
  receita(504, 'Sopa de Legumes', 'pot-of-food', { ingredientes: '', modo_de_preparo: '', qtd_ingredientes: 0 }),
  ...[
    'Espaguete ao Sugo',
    'Torta de Frango',
    'Peixe Assado',
    'Panqueca Doce',
    'Pipoca Caramelada',
    'Sanduíche Natural',
    'Suco Verde',
    'Pudim',
    'Feijoada',
    'Tapioca',
    'Omelete',
    'Moqueca',
  ].map((nome, n) =>
    receita(
      505 + n,
      nome,
      [
        'spaghetti',
        'pie',
        'fish',
        'pancakes',
        'popcorn',
        'sandwich',
        'cup-with-straw',
        'custard',
        'beans',
        'flatbread',
        'cooking',
        'shallow-pan-of-food',
      ][n] ?? 'cook',
    ),
  ),
];

/**
 * The products on each recipe's list of ingredients, by the list's id. Some of these products aren't sold, to show how
 * the app reports missing ingredients.
 */
export const ingredientes: Record<number, [produto: number, quantidade: number][]> = {
  1201: [
    [15_100, 1],
    [11_208, 2],
    [15_304, 1],
  ],
  1202: [
    [11_300, 2],
    [11_200, 1],
    [9101, 1],
    [9008, 1],
  ],
  1203: [
    [14_204, 1],
    [9101, 1],
    [9102, 1],
    [9104, 1],
  ],
};

/**
 * A function rather than a constant, so that ages and end dates count from the moment of the call:
 * however long the demo store has been running, notification 1 is one hour old.
 */
export const notificacoes = (): Notificacao[] => {
  // Read once, so that all the times in one result are measured from the same instant.
  const agora = new Date();
  // `horas` is the notification's age: 20 sets its three dates to 20 hours before `agora`. `lida`
  // goes into the single entry of `cliente_notificacoes`, unless `resto` replaces that list, as
  // notification 7 does with an empty one.
  const aviso = (
    id: number,
    titulo: string,
    horas: number,
    lida: boolean,
    resto: Partial<Notificacao> = {},
  ): Notificacao => ({
    id,
    titulo,
    descricao: `${titulo}: toque para ver.`,
    created: subHours(agora, horas),
    modified: subHours(agora, horas),
    data_envio: subHours(agora, horas),
    cliente_notificacoes: [{ visualizada: lida }],
    model: null,
    foreign_key: null,
    ...resto,
  });
  // Some keys match data above: 301 and 9509 are also targets in `alvos`, and 501 is a recipe.
  // Notifications 4 and 6 have a `data_final` in the past, by one day and by two hours; those of
  // 2, 3 and 8 are still to come. The list isn't in order of age: 200 hours comes before 50.
  return [
    aviso(1, 'Cesta em promoção', 1, false, {
      model: 'Produto',
      foreign_key: 9001,
      produto: { id: 9001, link: 'cesta-cafe-da-manha' },
    }),
    aviso(2, 'Coleção vegana', 20, false, {
      model: 'Colecao',
      foreign_key: 301,
      colecao: { id: 301, slug: 'produtos-veganos', data_final: addDays(agora, 5).toISOString() },
    }),
    aviso(3, 'Festival do Sabor', 30, true, {
      model: 'Oferta',
      foreign_key: 9509,
      oferta: {
        oferta_id: 9509,
        tag: 'festival-do-sabor',
        tipo_oferta_id: 1,
        data_final: addDays(agora, 2).toISOString(),
      },
    }),
    aviso(4, 'Oferta de ontem', 72, true, {
      model: 'Oferta',
      foreign_key: 9501,
      data_final: subDays(agora, 1),
      oferta: { oferta_id: 9501, tag: 'preco-baixo', tipo_oferta_id: 1, data_final: subDays(agora, 1).toISOString() },
    }),
    aviso(5, 'Receita nova', 200, true, { model: 'Receita', foreign_key: 501 }),
    aviso(6, 'Última chance', 50, false, { model: 'Carrinho', data_final: subHours(agora, 2) }),
    aviso(7, 'Bem-vinda à loja', 500, true, { cliente_notificacoes: [] }),
    aviso(8, 'Combo do café', 5, true, {
      model: 'Oferta',
      foreign_key: 9001,
      // This offer is a combo, so `oferta_id` is a product's id. A press on the notification opens the product's page.
      oferta: {
        oferta_id: 9001,
        tag: 'cesta-cafe-da-manha',
        tipo_oferta_id: 4,
        data_final: addDays(agora, 2).toISOString(),
      },
    }),
    aviso(9, 'Você esqueceu algo no carrinho', 26, true, { model: 'Carrinho' }),
    aviso(10, 'Indique e ganhe', 48, true, { model: 'Indicacoes' }),
    aviso(11, 'Seu pedido saiu para entrega', 3, false, { model: 'DetalheDoPedido', foreign_key: 8704 }),
  ];
};

/**
 * The keys are slugs. An example request in exemplos.ts asks for `termos-de-trocas`, so renaming
 * that key affects it too.
 */
export const textos: Record<string, string> = {
  'termos-de-trocas': '<p>Trocas em até <b>7 dias</b>, com o produto na embalagem.</p>',
  'termos-de-devolucao': '<p>Devoluções em até <b>30 dias</b>.</p>',
};
