/*
 * Serves the product side of a demo shop's HTTP API with Fastify: listings, filters, searches,
 * showcases, product pages and collections. Catalogo holds the data, and the functions after it
 * register the routes on the Fastify instances that catalogo.api and catalogo.ws receive. A
 * typical handler reads the distribution centre with centroDe, takes that centre's products from
 * mundo.catalogo, narrows them and shapes the answer with listar, paginar or filtrosDe. Between
 * requests the catalogue remembers the search terms and the arrival notices. A search must run
 * before its filters can be fetched, because the search gives out the id.
 */
import type { Combo } from '@app/core/models/combo';
import type { Produto } from '@app/core/models/produto';
import { subDays } from 'date-fns';
import type { FastifyInstance } from 'fastify';
import { clienteLogado } from '../http/cabecalhos.ts';
import { booleano, inteiro, registro, texto, textoPreenchido, umDe } from '../http/formas.ts';
import { Recusa } from '../http/recusa.ts';
import { centroDe, type Mundo, type Parte } from '../mundo.ts';
import { campanhas, colecoes, COMBO_ID, departamentos, FESTIVAL, vitrines } from './dados.ts';
import { type Consulta, consulta, filtrosDe, listar, paginar, pilulasDe } from './listagem.ts';
import { centavos, CAIXAS, COMBO, comboIds, criarProdutos, doCentro, emCaixa, emOferta, slug } from './produtos.ts';

/**
 * Brings search terms and product names to one comparable form: slug joins the words with hyphens,
 * and turning these into spaces gives text that buscar can split into words.
 */
const simples = (termo: string) => slug(termo).replaceAll('-', ' ');

export class Catalogo {
  readonly mundo: Mundo;
  /**
   * Built once for each instance. The stores' lists are derived from it, and emFalta falls back on
   * it for products that a store doesn't sell.
   */
  private readonly produtos = criarProdutos();
  /**
   * Keeps the list of each centre after its first use. Callers get the kept array itself, so they
   * must copy it before they sort or change it.
   */
  private readonly centros = new Map<number, Produto[]>();
  /**
   * The search terms so far. The first has the id 1, the next 2. The app requests the filters of a search by this id.
   */
  private readonly buscas: string[] = [];
  /**
   * The ids of products for which someone asked for a notice on arrival. As a set, it holds a
   * product once however often the request is repeated. It records neither the store nor the
   * customer.
   */
  readonly avisos = new Set<number>();

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  doCentro(centro: number): Produto[] {
    let produtos = this.centros.get(centro);
    // Here doCentro is the imported function, not this method, so nothing recurses. The inner
    // assignment fills the local variable and the cache in one step.
    if (!produtos) this.centros.set(centro, (produtos = doCentro(this.produtos, centro)));
    return produtos;
  }

  produto(produtoId: number, centro: number): Produto | undefined {
    // Ids above CAIXAS belong to boxes, which are only in the list that festival builds. Other ids
    // are looked up in the store's normal list. An id that wasn't a number arrives as NaN, which
    // fails both comparisons and gives undefined.
    const lista = produtoId > CAIXAS ? this.festival(centro) : this.doCentro(centro);
    return lista.find(({ produto_id }) => produto_id === produtoId);
  }

  /** Returns the product only if the store `centro` can't sell it now: it is sold out, or isn't sold in this store. */
  emFalta(produtoId: number, centro: number): Produto | undefined {
    // The fallback to the full list finds products that this store doesn't sell. An id unknown
    // there too gives undefined.
    const produto = this.produto(produtoId, centro) ?? this.produtos.find(({ produto_id }) => produto_id === produtoId);
    // Asks for the store's own product again, because one from the full list may be marked as
    // available although this store doesn't sell it. The copy keeps disponivel: false out of the
    // shared lists.
    return produto && !this.produto(produtoId, centro)?.disponivel ? { ...produto, disponivel: false } : undefined;
  }

  /**
   * Returns the products of the offer `FESTIVAL`: every product of the store `centro`, and boxes of some products to
   * make the listing longer.
   */
  festival(centro: number): Produto[] {
    const campanha = campanhas.find(({ tag }) => tag === FESTIVAL);
    const avulsos = this.doCentro(centro);
    // Fills the listing up to 300 entries: a store with 220 products gets boxes of its first 80. A
    // product gives one box at most, so a store with 120 products ends at 240.
    const caixas = avulsos.slice(0, 300 - avulsos.length).map((produto) => emCaixa(produto));
    // A product that already has an offer keeps it, and the others get the festival's offer. If no
    // offer has the tag FESTIVAL, the products stay as they are.
    return [...avulsos, ...caixas].map((produto) =>
      produto.oferta || !campanha ? produto : emOferta(produto, campanha),
    );
  }

  /**
   * The strict form of produto, for routes that can't go on without a product: an unknown id ends
   * the request with a 404.
   */
  existente(produtoId: number, centro: number): Produto {
    const produto = this.produto(produtoId, centro);
    if (!produto) throw new Recusa(404, 'Produto não encontrado.');
    return produto;
  }

  combo(ofertaId: number, centro: number): Combo | undefined {
    if (ofertaId !== COMBO_ID) return undefined;
    // Products that this centre doesn't sell drop out here, so both prices cover just the products
    // returned. With prices of 10.00 and 15.50, preco_antigo is 25.50 and preco_oferta is 80 % of
    // it, 20.40.
    const produtos = comboIds.flatMap((id) => this.produto(id, centro) ?? []);
    const preco_antigo = centavos(produtos.reduce((soma, { preco }) => soma + preco, 0));
    return { ...COMBO, preco_antigo, preco_oferta: centavos(preco_antigo * 0.8), produtos };
  }

  buscar(termo: string, centro: number): Produto[] {
    // A plus sign counts as a space. filter(Boolean) drops empty pieces, and a term with no words
    // left matches the whole list, because every is true for an empty array.
    const palavras = simples(termo.replaceAll('+', ' ')).split(' ').filter(Boolean);
    return this.doCentro(centro).filter(({ descricao }) => {
      // The space in front of the name lets a search word match only where a word begins: 'arroz
      // int' finds 'Arroz Integral', but 'roz' doesn't. The order of the search words doesn't
      // matter.
      const nome = ` ${simples(descricao)}`;
      return palavras.every((palavra) => nome.includes(` ${palavra}`));
    });
  }

  /**
   * Terms are compared in their simplified form, so spellings that simples maps to the same text
   * share an id. New terms are only appended, which keeps the ids already given out valid.
   */
  numerar(termo: string): number {
    const termoSimples = simples(termo.replaceAll('+', ' '));
    if (!this.buscas.includes(termoSimples)) this.buscas.push(termoSimples);
    return this.buscas.indexOf(termoSimples) + 1;
  }

  termo(buscaId: number): string {
    // Turns the id back into an index: id 1 reads entry 0. Id 0, or an id not given out yet, reads
    // undefined and ends in a 404.
    const termo = this.buscas[buscaId - 1];
    if (termo === undefined) throw new Recusa(404, 'Busca desconhecida.');
    return termo;
  }

  daColecao(colecaoId: number, centro: number): Produto[] {
    // A product without colecoes gives undefined here, which filter treats as no match.
    return this.doCentro(centro).filter(({ colecoes: dele }) => dele?.some(({ id }) => id === colecaoId));
  }
}

/**
 * Products carry the id of their section, not of their department, so the department routes
 * translate first. An unknown department gives an empty list, and so does one without sections.
 */
const secoesDe = (departamentoId: number) =>
  departamentos.find(({ id }) => id === departamentoId)?.secoes.map(({ id }) => id) ?? [];

const comConsulta = { schema: { querystring: consulta } };
/**
 * limit is optional. When it is absent, vizinhos uses its default of 10.
 */
const comLimite = { schema: { querystring: registro({}, { limit: inteiro }) } };
const semConsulta = { schema: { querystring: registro({}) } };

/**
 * The ids follow the position, from 1 for 'café' to 7 for 'frutas', and tagsDe compares them with
 * a remainder: 9201 % 40 is 1, so product 9201 gets 'café'. Reordering the words therefore changes
 * the products' tags.
 */
const tags = ['café', 'manhã', 'cesta', 'presente', 'família', 'pão', 'frutas'].map((descricao, n) => ({
  id: n + 1,
  descricao,
}));

/** Returns the product's tags: all tags for product 9001, and at most one for any other product. */
const tagsDe = ({ produto_id }: Produto) => tags.filter(({ id }) => produto_id === 9001 || produto_id % 40 === id);

function listagens(api: FastifyInstance, mundo: Mundo) {
  const FC = '/filial/:filial/centro_distribuicao/:centro/loja';

  /** Adds a route for a listing with pages and filters. */
  const rota = (caminho: string, quais: (id: string, produtos: Produto[], centro: number) => Produto[]) =>
    api.get<{ Params: { id: string }; Querystring: Consulta }>(FC + caminho, comConsulta, (request) => {
      const centro = centroDe(request);
      // The callback only decides which products belong to the path. Filters and paging from the
      // query are left to listar, so the routes below behave alike.
      return listar(quais(request.params.id, mundo.catalogo.doCentro(centro), centro), request.query);
    });

  rota('/classificacoes_mercadologicas/departamentos/:id/produtos', (id, produtos) =>
    produtos.filter(({ classificacao_mercadologica_id: secao }) => secoesDe(Number(id)).includes(secao)),
  );
  rota('/classificacoes_mercadologicas/secoes/:id/produtos/ativos', (id, produtos) =>
    produtos.filter(({ classificacao_mercadologica_id: secao }) => secao === Number(id)),
  );
  rota('/produtos/tag/:id', (id, produtos) =>
    produtos.filter((produto) => tagsDe(produto).some((tag) => tag.id === Number(id))),
  );
  rota('/ofertas/tag/:id/produtos', (id, produtos, centro) => {
    // The combo and the festival are handled before the general case, because their lists don't
    // follow from the products' own offers. Without the festival's line, its tag would find only
    // products that already carry this offer, and no boxes.
    if (id === COMBO.classe_oferta) return produtos.filter(({ produto_id }) => comboIds.includes(produto_id));
    if (id === FESTIVAL) return mundo.catalogo.festival(centro);
    return produtos.filter(({ oferta }) => oferta?.tag === id);
  });
  rota('/ofertas/:id/produtos', (id, produtos) => produtos.filter(({ oferta }) => oferta?.oferta_id === Number(id)));
  rota('/produtos/em-oferta', (_, produtos) => produtos.filter(({ em_oferta }) => em_oferta));
  rota('/colecoes/:id/produtos', (id, _, centro) => mundo.catalogo.daColecao(Number(id), centro));

  /** Adds a route for a showcase: a short listing without pages and filters. */
  const vitrine = (caminho: string, quais: (produtos: Produto[], id: number) => Produto[], query = registro({})) =>
    api.get<{ Params: { id: string } }>(FC + caminho, { schema: { querystring: query } }, (request) =>
      paginar(quais(mundo.catalogo.doCentro(centroDe(request)), Number(request.params.id)), 1, 100),
    );
  // Picks a repeatable sample by id: with step 7 the candidates are 9205, 9212 and so on. The
  // bound leaves out low ids such as 9001 and 9101 to 9105, which get special answers on the
  // product page.
  const cada = (passo: number, quantos: number) => (produtos: Produto[]) =>
    produtos.filter(({ produto_id }) => produto_id > 9200 && produto_id % passo === 0).slice(0, quantos);

  vitrine('/vitrines/produtos/disponiveis', cada(7, 12), registro({ oferta_exclusiva: umDe('false') }));
  // The last digit of the showcase's id sets the step, so showcases show different products: 401
  // takes multiples of 4, 402 of 5, 403 of 6. A last digit of 0 uses step 5.
  vitrine('/vitrines/:id/produtos', (produtos, id) => cada(id % 10 === 0 ? 5 : 3 + (id % 10), 8)(produtos));
  vitrine('/ofertas_exclusivas/produtos', (produtos) =>
    produtos.filter(({ oferta }) => oferta?.classe_oferta === 'oferta-exclusiva').slice(0, 3),
  );
  // Sorts a copy, because sort works in place and this array is the centre's cached list.
  vitrine('/produtos/mais_vendidos', (produtos) =>
    [...produtos].sort((um, outro) => outro.quantidade_vendida - um.quantidade_vendida).slice(0, 12),
  );

  // The favourites are the same fixed ids whoever asks. Those that the centre doesn't sell are
  // left out.
  const favoritos = (produtos: Produto[]) =>
    produtos.filter(({ produto_id }) => [11_101, 14_100, 15_200, 9003, 9101].includes(produto_id));
  api.get(`${FC}/produtos/favoritos`, semConsulta, (request) => {
    clienteLogado(request);
    return paginar(favoritos(mundo.catalogo.doCentro(centroDe(request))), 1, 100);
  });
  api.get<{ Params: { id: string }; Querystring: Consulta }>(
    `${FC}/classificacoes_mercadologicas/departamentos/:id/produtos/favoritos`,
    comConsulta,
    (request) => {
      clienteLogado(request);
      const secoes = secoesDe(Number(request.params.id));
      const todos = favoritos(mundo.catalogo.doCentro(centroDe(request)));
      // When the department is unknown or has no sections, the condition lets the whole list of
      // favourites through instead of none.
      const deles = todos.filter(
        ({ classificacao_mercadologica_id: secao }) => !secoes.length || secoes.includes(secao),
      );
      return listar(deles, request.query);
    },
  );
  api.get(`${FC}/produtos/favoritos/filtro`, (request) => ({
    data: { filtro: pilulasDe(favoritos(mundo.catalogo.doCentro(centroDe(request)))) },
  }));

  // Adds a route for the filters of a listing. The query is validated but not applied, so the
  // options come from the whole listing and don't shrink when the user picks some. grupos names
  // the kinds of filter to build. direto decides the shape of the answer: true puts the filters
  // right into data, false into data.filtro.
  const filtro = (
    caminho: string,
    quais: (id: number, produtos: Produto[], centro: number) => Produto[],
    grupos: Parameters<typeof filtrosDe>[1],
    direto = false,
  ) =>
    api.get<{ Params: { id: string } }>(FC + caminho, comConsulta, (request) => {
      const centro = centroDe(request);
      const filtros = filtrosDe(quais(Number(request.params.id), mundo.catalogo.doCentro(centro), centro), grupos);
      return { data: direto ? filtros : { filtro: filtros } };
    });
  filtro(
    '/classificacoes_mercadologicas/departamentos/:id/produtos/filtro',
    (id, produtos) => produtos.filter(({ classificacao_mercadologica_id: secao }) => secoesDe(id).includes(secao)),
    ['marca', 'tag'],
  );
  filtro(
    '/classificacoes_mercadologicas/secoes/:id/produtos/ativos/filtro',
    (id, produtos) => produtos.filter(({ classificacao_mercadologica_id: secao }) => secao === id),
    ['marca', 'tag'],
  );
  filtro('/produtos/em-oferta/filtro', (_, produtos) => produtos.filter(({ em_oferta }) => em_oferta), ['tipo']);
  filtro(
    '/colecoes/:id/produtos/filtro',
    (id, _, centro) => mundo.catalogo.daColecao(id, centro),
    ['departamento', 'tag'],
    true,
  );
  // Works only after a search: the search route gives out busca_id, and termo turns it back into
  // the text, which is then searched again for this centre.
  filtro(
    '/buscas/filtro/:id',
    (id, _, centro) => mundo.catalogo.buscar(mundo.catalogo.termo(id), centro),
    ['departamento', 'marca', 'tag'],
    true,
  );
}

function buscas(api: FastifyInstance, mundo: Mundo) {
  const FC = '/filial/:filial/centro_distribuicao/:centro/loja/buscas/produtos/termo/:termo';
  interface Termo {
    Params: { termo: string };
    Querystring: Consulta;
  }

  api.get<Termo>(FC, comConsulta, (request) => {
    const { termo } = request.params;
    const achados = mundo.catalogo.buscar(termo, centroDe(request));
    const { data: produtos, paginator } = listar(achados, request.query);
    // Built from all matches, not from the current page in produtos, so the filters also cover
    // products on later pages.
    const filtros = filtrosDe(achados, ['departamento', 'marca', 'tag']);
    return { data: { busca_id: mundo.catalogo.numerar(termo), produtos, filtros }, paginator };
  });
  // Returns at most eight matches and doesn't call numerar, so a quick search gets no id and has
  // no filters.
  api.get<Termo>(`${FC}/rapida`, semConsulta, (request) => ({
    data: { produtos: mundo.catalogo.buscar(request.params.termo, centroDe(request)).slice(0, 8) },
  }));
  api.get<Termo>('/filial/:filial/loja/buscas/semelhantes/termo/:termo', semConsulta, ({ params }) => {
    // The path names no centre, so centre 1 is searched. Three words cut off most brands and
    // sizes: 'Arroz Branco Tipo 1 Serra Verde 1kg' becomes 'Arroz Branco Tipo'.
    const nomes = mundo.catalogo
      .buscar(params.termo, 1)
      .map(({ descricao }) => descricao.split(' ').slice(0, 3).join(' '));
    // Duplicates go before the cut to five. The other way round, five sizes of one product could
    // leave a single suggestion.
    return { data: [...new Set(nomes)].slice(0, 5) };
  });
}

function paginaDoProduto(api: FastifyInstance, mundo: Mundo) {
  const P = '/filial/:filial/centro_distribuicao/:centro/loja/produtos/:id';
  interface Id {
    Params: { id: string };
    Querystring: { limit?: number };
  }

  api.get<Id>(`${P}/detalhes`, semConsulta, (request) => {
    const centro = centroDe(request);
    const produto = mundo.catalogo.existente(Number(request.params.id), centro);
    // Product 9001 is the example with the optional parts of the page filled in. Other products
    // show at most their own image.
    const rico = produto.produto_id === 9001;
    const fotos = rico
      ? ['pot-of-food', 'bread', 'croissant', 'butter', 'cheese-wedge', 'honey-pot', 'hot-beverage', 'red-apple']
      : [];
    // Absent parts take two forms: videos, familia and the texts are there but empty, while
    // tabela_nutricional is missing as a key, because spreading false adds nothing. Family members
    // that the centre doesn't sell are skipped.
    return {
      data: {
        produto,
        imagens: (rico ? fotos.map((foto) => `${foto}.svg`) : [produto.imagem].filter(Boolean)).map((filename, n) => ({
          id: n + 1,
          filename,
        })),
        videos: rico
          ? [
              { id: 1, descricao: 'Como montar a mesa', url: 'https://www.youtube.com/embed/aqz-KE-bpKQ' },
              { id: 2, descricao: 'Da fazenda à mesa', url: 'https://www.youtube.com/embed/M7lc1UVf-VE' },
            ]
          : [],
        familia: rico ? [produto, ...[9003, 9201, 9203].flatMap((id) => mundo.catalogo.produto(id, centro) ?? [])] : [],
        tags: tagsDe(produto),
        informacoes: rico
          ? '<p>Uma cesta completa para <b>quatro pessoas</b>.</p><ul><li>Pães</li><li>Frutas</li></ul>'
          : '',
        subtitulo: rico ? 'Serve quatro pessoas' : '',
        ...(rico && {
          tabela_nutricional: {
            porcao: 100,
            unidade: 'G',
            valor_calorico: 245.5,
            valor_calorico_porcentagem: 0.12,
            ...{ carboidratos: '32.5', proteinas: '6.2', gorduras_totais: '9.1', gorduras_saturadas: '3.4' },
            ...{
              gorduras_trans: '0',
              colesterol: '0.012',
              fibra_alimentar: '2.8',
              calcio: '0.12',
              ferro: '0.0021',
              sodio: '0.31',
            },
            ...{ carboidratos_porcentagem: 0.11, proteinas_porcentagem: 0.08, gorduras_totais_porcentagem: 0.17 },
            ...{
              gorduras_saturadas_porcentagem: 0.15,
              colesterol_porcentagem: 0.04,
              fibra_alimentar_porcentagem: 0.11,
            },
            ...{ calcio_porcentagem: 0.12, ferro_porcentagem: 0.15, sodio_porcentagem: 0.13 },
          },
        }),
      },
    };
  });

  // Fixed neighbours for a few products. An empty list is an answer of its own: 9104 has no
  // similar products, while a product absent from this table gets others from its section.
  const parecidos: Record<number, number[]> = { 9101: [9201], 9102: [9202], 9103: [9203], 9104: [], 9105: [] };
  const vizinhos = (produto: Produto, centro: number, limite = 10) => {
    const fixos = parecidos[produto.produto_id];
    // An empty array is truthy, so 9104 and 9105 return here with no products. limite has no
    // effect on these fixed lists.
    if (fixos) return fixos.flatMap((id) => mundo.catalogo.produto(id, centro) ?? []);
    return mundo.catalogo
      .doCentro(centro)
      .filter(
        ({ produto_id, classificacao_mercadologica_id: secao }) =>
          produto_id !== produto.produto_id && secao === produto.classificacao_mercadologica_id,
      )
      .slice(0, limite);
  };
  for (const caminho of ['/similares_comparacao', '/similares_comparacao/disponiveis', '/associados']) {
    api.get<Id>(P + caminho, comLimite, (request) => {
      const centro = centroDe(request);
      const produto = mundo.catalogo.existente(Number(request.params.id), centro);
      const outros = vizinhos(produto, centro, request.query.limit);
      // The filter runs after the limit, so the list of available products can be shorter than
      // asked: with limit 4 and one neighbour sold out, 3 remain.
      return paginar(caminho.endsWith('disponiveis') ? outros.filter(({ disponivel }) => disponivel) : outros, 1, 100);
    });
  }
  api.get<Id>(`${P}/combos_pertencente`, semConsulta, (request) =>
    comboIds.includes(Number(request.params.id)) ? { data: mundo.catalogo.combo(COMBO_ID, centroDe(request)) } : {},
  );

  api.get<Id>('/filial/:filial/loja/produtos/:id/avaliacoes', semConsulta, ({ params }) => {
    // The answer has three forms: 9003 has zeros and no comments, 9001 has five comments, and
    // other ids get an object without data.
    if (params.id === '9003') return { data: { avaliacao_media: 0, porcentagem_indicacao: 0, comentarios: [] } };
    if (params.id !== '9001') return {};
    // The dates count back from now, three days apart: the first comment is 1 day old, the second
    // 4 and the fifth 13.
    const comentarios = [
      ['Marina', 5, 'Chegou fresquinho!'],
      ['Otávio', 5, 'Ótimo para presentear.'],
      ['Célia', 4, 'Gostei muito, só faltou café.'],
      ['Ruth', 4, ''],
      ['Davi', 4.5, 'Voltarei a comprar.'],
    ].map(([nome_criador, avaliacao, descricao], n) => ({
      nome_criador,
      avaliacao,
      descricao,
      created_at: subDays(new Date(), 3 * n + 1).toISOString(),
    }));
    // The mean is written by hand and agrees with the list: (5 + 5 + 4 + 4 + 4.5) / 5 = 4.5.
    // Change both together.
    return { data: { avaliacao_media: 4.5, porcentagem_indicacao: 80, comentarios } };
  });

  api.post<Id>(
    '/filial/:filial/centro_distribuicao/:centro/loja/avisos/produto/:id/quando_chegar',
    { schema: { body: registro({}) } },
    (request) => {
      // existente runs before add, so an unknown product gets a 404 and doesn't enter avisos.
      mundo.catalogo.avisos.add(mundo.catalogo.existente(Number(request.params.id), centroDe(request)).produto_id);
      return {};
    },
  );
  // Only produto is required; the second argument holds the optional fields. The route checks the
  // form and answers with success, without storing the request.
  const pedido = registro({ produto: textoPreenchido }, { codigo_barras: texto, observacao: texto });
  api.post('/filial/:filial/loja/produtos/solicitacao/adicionar', { schema: { body: pedido } }, () => ({
    success: true,
  }));
}

export const catalogo: Parte = {
  api(api, mundo) {
    listagens(api, mundo);
    buscas(api, mundo);
    paginaDoProduto(api, mundo);

    const FC = '/filial/:filial/centro_distribuicao/:centro/loja';
    api.get(`${FC}/classificacoes_mercadologicas/departamentos/arvore`, semConsulta, (request) => {
      const produtos = mundo.catalogo.doCentro(centroDe(request));
      // Counts the products on offer in the given sections. A product has one section, so a
      // department's number is the sum of its sections' numbers, and 0 for a department without
      // sections.
      const ofertas = (ids: number[]) =>
        produtos.filter(({ em_oferta, classificacao_mercadologica_id: id }) => em_oferta && ids.includes(id)).length;
      return {
        data: departamentos.map(({ id, descricao, slug: nome, imagem, secoes }) => ({
          classificacao_mercadologica_id: id,
          descricao,
          imagem: `${imagem}.svg`,
          link: `/${nome}`,
          parent_id: null,
          total_ofertas: ofertas(secoes.map((secao) => secao.id)),
          children: secoes.map((secao) => ({
            classificacao_mercadologica_id: secao.id,
            descricao: secao.descricao,
            imagem: '',
            link: `/${nome}/${secao.slug}`,
            parent_id: id,
            total_ofertas: ofertas([secao.id]),
            children: [],
          })),
        })),
      };
    });

    const colecao = (id: number, centro: number, quantos: number) => {
      const dados = colecoes.find((uma) => uma.id === id);
      if (!dados) throw new Recusa(404, 'Coleção não encontrada.');
      // Takes secoes out of the answer, which lists the collection's products instead.
      const { secoes: _secoes, icone, ...resto } = dados;
      return {
        ...resto,
        slug: slug(resto.descricao),
        icone: `http://localhost:4400/files/icones/${icone}.svg`,
        produtos: mundo.catalogo.daColecao(id, centro).slice(0, quantos),
      };
    };
    // The number of products depends on the position in colecoes: 14 for the first, 8 for the
    // second, 1 for the third and 8 for any later one. Reordering that list moves these sizes.
    api.get(`${FC}/colecoes/vigentes`, semConsulta, (request) => ({
      data: colecoes.map(({ id }, n) => colecao(id, centroDe(request), [14, 8, 1][n] ?? 8)),
    }));
    // The path names no centre, so the products are those of centre 1, at most 20.
    api.get<{ Params: { id: string } }>('/loja/colecoes/:id', semConsulta, ({ params }) => ({
      data: colecao(Number(params.id), 1, 20),
    }));
    api.get(`${FC}/vitrines/dedicadas`, semConsulta, (request) => ({
      data: vitrines[centroDe(request) === 1 ? 'central' : 'outros'],
    }));
  },

  ws(ws, mundo) {
    // The rating arrives as text with a single digit from 1 to 5, so '0' and '4.5' both fail the
    // validation.
    const avaliacao = registro({
      aprovado: booleano,
      avaliacao: { type: 'string', pattern: '^[1-5]$' },
      produto_id: inteiro,
      descricao: texto,
      cliente_id: inteiro,
    });
    ws.post('/loja/produto-comentarios/add', { schema: { body: avaliacao } }, (request) => {
      clienteLogado(request);
      // Called only for its 404 on an unknown product, with centre 1 because the path names none.
      // The review isn't stored, and the id in the answer is 1 each time.
      mundo.catalogo.existente((request.body as { produto_id: number }).produto_id, 1);
      return { success: true, produtoComentario: { id: 1 }, message: 'Avaliação enviada. Obrigado!' };
    });
  },
};
