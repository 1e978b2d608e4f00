/*
 * Serves the shopping lists, recipes, banners, pages, notifications and pictures of the demo
 * store. The routes come in three groups, "api", "aberto" and "ws", and their handlers reach the
 * changeable state, lists and notifications, through mundo.conteudo. Products come from the
 * catalogue, customer names from the account part, and lists go into the cart through
 * mundo.compras. Recipes, banners and pages are imported data that the handlers only read. List
 * changes live in memory and vanish with the instance.
 */
import type { Lista } from '@app/core/models/lista';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { centavos, slug } from '../catalogo/produtos.ts';
import { paginar, pilulasDe } from '../catalogo/listagem.ts';
import { contador } from '../fio.ts';
import { clienteLogado, filialDoCabecalho } from '../http/cabecalhos.ts';
import { CENTRO, FILIAL, LOJA } from '../http/enderecos.ts';
import { inteiro, numero, ouNulo, registro, texto, textoPreenchido, umDe } from '../http/formas.ts';
import { Recusa } from '../http/recusa.ts';
import { centroDe, type Mundo, type Parte } from '../mundo.ts';
import { banners, homeOmni, iframes, ingredientes, notificacoes, paginas, receitas, textos } from './dados.ts';

/**
 * "dono" and "participantes" hold customer ids, and the owner is not among the participants.
 * "itens" maps a product id to its quantity, so a product occurs once in a list, and the items
 * keep the order in which they were added.
 */
interface ListaGuardada {
  lista_id: number;
  nome: string;
  slug: string;
  dono: number;
  participantes: number[];
  itens: Map<number, number>;
}

/** Lists, recipes, banners, pages and notifications. */
export class Conteudo {
  readonly mundo: Mundo;
  readonly notificacoes = notificacoes();
  /**
   * Deleting a list replaces this array, so read it from the instance on each request: a reference
   * kept elsewhere would go stale.
   */
  listas: ListaGuardada[];
  /**
   * The 40 lies above the ids 31 to 35 that the constructor gives out.
   */
  private readonly novaLista = contador(40);

  constructor(mundo: Mundo) {
    this.mundo = mundo;
    // The id at the end keeps the slugs of lists with equal names apart. If a name yields an empty
    // slug, "lista" takes its place, as in "lista-32".
    const guardada = (id: number, nome: string, dono: number, participantes: number[], itens: [number, number][]) => ({
      lista_id: id,
      nome,
      slug: `${slug(nome) || 'lista'}-${id}`,
      dono,
      participantes,
      itens: new Map(itens),
    });
    // Yields 26 products: 15100 to 15111, 16112 to 16119 and 11100 to 11105, with quantities that
    // repeat 1, 2, 3.
    const doMes = Array.from({ length: 26 }, (_, n): [number, number] => [
      n < 12 ? 15_100 + n : n < 20 ? 16_100 + n : 11_080 + n,
      1 + (n % 3),
    ]);
    // For customer 1001 these cover the different cases: own lists, one without a name or items,
    // one shared with others, one shared by somebody else, and list 35, which 1001 can join only
    // by accepting an invitation.
    this.listas = [
      guardada(31, 'Compras do mês', 1001, [], doMes),
      guardada(32, '', 1001, [], []),
      guardada(
        33,
        'Churrasco da turma',
        1001,
        [1002, 1003],
        [
          [9005, 12],
          [9004, 2],
        ],
      ),
      guardada(
        34,
        'Festa da Gilda',
        1008,
        [1001],
        [
          [9001, 1],
          [9101, 2],
        ],
      ),
      guardada(35, 'Vaquinha do escritório', 1008, [], [[9003, 10]]),
    ];
  }

  /**
   * Stores the list and returns the stored object itself. Names need not be unique, as the id
   * tells lists apart.
   */
  criar(nome: string, dono: number): ListaGuardada {
    const lista_id = this.novaLista();
    const nova = {
      lista_id,
      nome,
      slug: `${slug(nome) || 'lista'}-${lista_id}`,
      dono,
      participantes: [],
      itens: new Map(),
    };
    this.listas.push(nova);
    return nova;
  }

  /**
   * Finds a list only for its owner or a participant; anyone else gets the same 404 as for a list
   * that doesn't exist. The result is the stored object, so a caller that changes it changes the
   * store's state.
   */
  lista(listaId: number, clienteId: number): ListaGuardada {
    const lista = this.listas.find(
      ({ lista_id, dono, participantes }) =>
        lista_id === listaId && (dono === clienteId || participantes.includes(clienteId)),
    );
    if (!lista) throw new Recusa(404, 'Lista não encontrada.');
    return lista;
  }

  /**
   * Leaves out products that the catalogue doesn't return for this centre. They stay in the stored
   * list and can appear again for another centre.
   */
  itens({ itens }: ListaGuardada, centro: number) {
    return [...itens].flatMap(([id, quantidade]) => {
      const produto = this.mundo.catalogo.produto(id, centro);
      return produto ? [{ produto, quantidade }] : [];
    });
  }

  /**
   * Describes a list as one customer sees it: "compartilhada" is true for everybody but the owner,
   * also for a null customer. "quantidade" counts products, not units: two units at 3.50 and one
   * at 10.00 give a quantity of 2 and a price of 17.00. Products missing from the centre count in
   * neither.
   */
  registro(lista: ListaGuardada, clienteId: number | null, centro = 1): Lista {
    const criador = this.mundo.conta.cadastro(lista.dono).cliente;
    const itens = this.itens(lista, centro);
    return {
      lista_id: lista.lista_id,
      nome: lista.nome,
      slug: lista.slug,
      compartilhada: lista.dono !== clienteId,
      nome_criador: criador.nome,
      cliente: { nome: criador.nome },
      quantidade_participantes: lista.participantes.length,
      quantidade: itens.length,
      preco: centavos(itens.reduce((soma, { produto, quantidade }) => soma + produto.preco * quantidade, 0)),
    };
  }
}

function listas(api: FastifyInstance, mundo: Mundo) {
  // Takes the id from the path unless the caller passes one from the body. A path that isn't a
  // number becomes NaN, which equals no id, so it ends in the 404 too.
  const minha = (request: FastifyRequest, id?: number) =>
    mundo.conteudo.lista(id ?? Number((request.params as { lista: string }).lista), clienteLogado(request));
  // Serves both listings. They never overlap for a customer, because accepting an invitation
  // doesn't make an owner a participant.
  const todas = (request: FastifyRequest, compartilhadas: boolean) => {
    const clienteId = clienteLogado(request);
    const quais = mundo.conteudo.listas.filter(({ dono, participantes }) =>
      compartilhadas ? participantes.includes(clienteId) : dono === clienteId,
    );
    return { data: quais.map((lista) => mundo.conteudo.registro(lista, clienteId, centroDe(request))) };
  };

  api.get(`${CENTRO}/listas/personalizadas/minhas_listas`, (request) => todas(request, false));
  api.get(`${CENTRO}/listas/personalizadas/compartilhadas`, (request) => todas(request, true));
  // Here request.dono is whoever makes the request, not the owner of the list.
  api.get(`${CENTRO}/listas/personalizadas/:lista`, (request) => ({
    data: mundo.conteudo.registro(minha(request), request.dono.clienteId, centroDe(request)),
  }));
  const nome = { schema: { body: registro({ nome: texto }) } };
  interface Nome {
    Body: { nome: string };
  }
  // Passes no centre to registro: the new list has no items yet, so the default can't affect its
  // count or price.
  api.post<Nome>(`${FILIAL}/listas/add`, nome, (request) => {
    const clienteId = clienteLogado(request);
    return { data: mundo.conteudo.registro(mundo.conteudo.criar(request.body.nome, clienteId), clienteId) };
  });
  // Changes the name but not the slug, so invitations sent before the change still find the list.
  api.put<Nome>(`${CENTRO}/listas/edit/:lista`, nome, (request) => {
    const lista = minha(request);
    lista.nome = request.body.nome;
    return { data: mundo.conteudo.registro(lista, request.dono.clienteId, centroDe(request)) };
  });
  api.delete(`${FILIAL}/listas/delete/:lista`, (request) => {
    const lista = minha(request);
    const clienteId = clienteLogado(request);
    // An owner deletes the list for everyone, while a participant only leaves it. The comparison
    // is by object, which works because "minha" returns the stored one.
    if (lista.dono === clienteId) mundo.conteudo.listas = mundo.conteudo.listas.filter((outra) => outra !== lista);
    else lista.participantes = lista.participantes.filter((id) => id !== clienteId);
    return { success: true };
  });
  const convite = registro({ slug: textoPreenchido });
  api.post<{ Body: { slug: string } }>(
    `${FILIAL}/listas/personalizadas/aceitar_convite`,
    { schema: { body: convite } },
    (request) => {
      const clienteId = clienteLogado(request);
      const lista = mundo.conteudo.listas.find((uma) => uma.slug === request.body.slug);
      if (!lista) throw new Recusa(404, 'Convite não encontrado.');
      // Accepting twice, or accepting an invitation to one's own list, changes nothing but still
      // succeeds.
      if (lista.dono !== clienteId && !lista.participantes.includes(clienteId)) lista.participantes.push(clienteId);
      return { success: true };
    },
  );

  const pagina = registro({}, { page: { ...inteiro, minimum: 1 }, departamento: texto });
  interface Itens {
    Querystring: { page?: number; departamento?: string };
  }
  api.get<Itens>(`${CENTRO}/listas/personalizadas/:lista/itens`, { schema: { querystring: pagina } }, (request) => {
    const itens = mundo.conteudo.itens(minha(request), centroDe(request));
    const { departamento, page } = request.query;
    // Rounds a class id down to a multiple of ten, so 1234 becomes "1230", and returns text
    // because the query's department is text. A missing department or "0" keeps all items.
    const opcoes = (id: number) => String(Math.floor(id / 10) * 10);
    const deles = itens.filter(
      ({ produto }) =>
        !departamento || departamento === '0' || opcoes(produto.classificacao_mercadologica_id) === departamento,
    );
    // Paging comes after the filter, so the pages hold matching items only.
    return paginar(deles, page);
  });
  // Builds the filter from all items of the list, not from the page on display.
  api.get(`${CENTRO}/listas/:lista/filtro`, (request) => ({
    data: {
      filtro: pilulasDe(mundo.conteudo.itens(minha(request), centroDe(request)).map(({ produto }) => produto)),
    },
  }));
  // The app sends the id as a text if it has taken the id from the page's URL.
  const minha_lista_id = { anyOf: [inteiro, { type: 'string', pattern: '^\\d+$' }] };
  const item = registro({ minha_lista_id, quantidade: { ...numero, minimum: 0 }, produto_id: inteiro });
  interface Item {
    Body: { minha_lista_id: number | string; quantidade: number; produto_id: number };
  }
  // Sets the quantity of one product in a list. The number replaces the old quantity and isn't
  // added to it, so sending 3 for a product with 2 leaves 3.
  api.post<Item>(`${CENTRO}/listas/personalizadas/atualizar-produto-lista`, { schema: { body: item } }, (request) => {
    const { minha_lista_id, quantidade, produto_id } = request.body;
    const { itens } = minha(request, Number(minha_lista_id));
    // Looked up before the list changes, so an error here leaves the list as it was.
    const produto = mundo.catalogo.existente(produto_id, centroDe(request));
    // Zero, the lowest quantity that the schema accepts, takes the product off the list.
    if (quantidade) itens.set(produto_id, quantidade);
    else itens.delete(produto_id);
    return { data: { produto, quantidade } };
  });
  api.post<{ Body: { minha_lista_id: number } }>(
    `${CENTRO}/carrinhos/incluir_minha_lista`,
    { schema: { body: registro({ minha_lista_id: inteiro }) } },
    (request) => {
      const { itens } = minha(request, request.body.minha_lista_id);
      // Uses the stored items directly, without the catalogue filter of "itens", so products
      // missing from the centre are passed to the cart as well.
      const mudancas = [...itens].map(([mercadoria_id, quantidade]) => ({ mercadoria_id, quantidade }));
      return { data: mundo.compras.incluir(request.dono, centroDe(request), mudancas) };
    },
  );
}

function paraLer(api: FastifyInstance, mundo: Mundo) {
  const pagina = registro({}, { page: { ...inteiro, minimum: 1 } });
  api.get<{ Querystring: { page?: number } }>(`${LOJA}/receitas`, { schema: { querystring: pagina } }, ({ query }) =>
    paginar(receitas, query.page, 10),
  );
  api.get<{ Params: { id: string } }>(`${LOJA}/receitas/:id`, ({ params }) => {
    // An id that isn't a number becomes NaN and matches no recipe, which gives the 404.
    const receita = receitas.find(({ id }) => id === Number(params.id));
    if (!receita) throw new Recusa(404, 'Receita não encontrada.');
    return { data: receita };
  });
  // A list id without ingredients of its own falls back to those of list 1201, so that a recipe
  // still shows some.
  const daLista = (id: number) => ingredientes[id] ?? ingredientes[1201] ?? [];
  api.get<{ Params: { lista: string } }>(`${CENTRO}/listas/ingredientes/:lista/itens`, (request) => ({
    data: daLista(Number(request.params.lista)).flatMap(([id, quantidade]) => {
      const produto = mundo.catalogo.produto(id, centroDe(request));
      return produto ? [{ produto, quantidade }] : [];
    }),
  }));
  api.post<{ Body: { lista_ingrediente_id: number } }>(
    `${CENTRO}/carrinhos/incluir_lista_ingredientes`,
    { schema: { body: registro({ lista_ingrediente_id: inteiro }) } },
    (request) => {
      const mudancas = daLista(request.body.lista_ingrediente_id).map(([mercadoria_id, quantidade]) => ({
        mercadoria_id,
        quantidade,
      }));
      // Passes on only these two fields of the cart's result, whereas the route for a customer's
      // list returns the whole result.
      const { itemAtualizado, itemNaoAtualizados } = mundo.compras.incluir(request.dono, centroDe(request), mudancas);
      return { data: { itemAtualizado, itemNaoAtualizados } };
    },
  );

  const recorte = registro({}, { 'cm.id': texto, 'colecoes.id': texto, 'paginasexibidas.slug': texto });
  // The device is checked against "A" and "S" but doesn't affect the answer: both get the same
  // banners.
  api.get<{ Params: { lugar: string }; Querystring: Record<string, string> }>(
    `${CENTRO}/banner/localizacao/:lugar/dispositivo/:dispositivo`,
    { schema: { querystring: recorte, params: { type: 'object', properties: { dispositivo: umDe('A', 'S') } } } },
    ({ params, query }) => {
      const dele = banners[params.lugar];
      if (!dele) throw new Recusa(404, 'Lugar de banner desconhecido.');
      // Only the home shows a carousel: pages of departments and collections get one banner.
      const slides = Object.keys(query).length ? dele.slides.slice(-1) : dele.slides;
      return { data: { slides, configuracoes: { itens_por_pagina: dele.porPagina } } };
    },
  );
  // This route and the next check the body and confirm it, but store nothing.
  api.post(`${LOJA}/banner/add`, { schema: { body: registro({ id: inteiro }) } }, () => ({ success: true }));
  api.post(`${LOJA}/banner/home/add`, { schema: { body: registro({ bannerId: inteiro }) } }, () => ({ success: true }));
  api.get(`${CENTRO}/omnichannel/home`, () => ({ data: homeOmni }));

  api.get(`${CENTRO}/injecao_iframe/:dispositivo/listar`, () => ({ data: iframes }));
  // An unknown id gives null in "data" instead of a 404.
  api.get<{ Params: { id: string } }>(`${CENTRO}/injecao_iframe/:id`, ({ params }) => ({
    data: iframes.find(({ id }) => id === Number(params.id)) ?? null,
  }));
}

export const conteudo: Parte = {
  api(api, mundo) {
    listas(api, mundo);
    paraLer(api, mundo);
  },

  aberto(aberto) {
    // The pictures take 350 MB. Only browsers need them: load them when the store starts to listen, not in unit tests.
    const desenhos = () => import('./arquivos.ts');
    // The hook runs only when the server listens, so requests injected in tests don't trigger it.
    // A module is loaded once: the later import in the handler gets the same one, or loads it if
    // the hook hasn't run.
    aberto.addHook('onListen', async () => void (await desenhos()));
    aberto.get<{ Params: { '*': string } }>('/files/*', async ({ params }, reply) => {
      const caminho = params['*'];
      // Comes before the import, so a page doesn't wait for the pictures to load.
      if (caminho.startsWith('pagina/')) {
        return reply.type('text/html; charset=utf-8').send(`<h1>${slug(caminho)}</h1><p>Página da loja.</p>`);
      }
      const imagem = (await desenhos()).arquivo(caminho);
      if (!imagem) throw new Recusa(404, 'Arquivo não encontrado.');
      // The type is SVG whatever extension the URL has, since arquivo ignores the extension.
      // Browsers may keep a picture for an hour.
      return reply.type('image/svg+xml').header('Cache-Control', 'max-age=3600').send(imagem);
    });
  },

  ws(ws, mundo) {
    // The comma calls filialDoCabecalho for its effect alone and drops its result; the object
    // after it is the answer. Other routes below do the same.
    ws.get('/loja/paginas/index/:filial', (request) => (filialDoCabecalho(request), { success: true, paginas }));
    // An unknown slug gets a default text, not an error.
    ws.get<{ Params: { slug: string } }>('/loja/textos/slug/:slug', ({ params }) => ({
      success: true,
      texto: { texto: textos[params.slug] ?? '<p>Texto da loja.</p>' },
    }));

    // Only customer 1001 has notifications; all others, and visitors, get an empty list.
    ws.get('/loja/notificacoes', (request) => {
      filialDoCabecalho(request);
      return { success: true, notificacoes: request.dono.clienteId === 1001 ? mundo.conteudo.notificacoes : [] };
    });
    const aparelho = registro({ token: textoPreenchido, platform: umDe('ios', 'android') });
    ws.post(
      '/loja/notificacoes/save_token',
      { schema: { body: aparelho } },
      (request) => (filialDoCabecalho(request), { success: true }),
    );
    const lida = { schema: { body: registro({ notificationId: inteiro }) } };
    // Serves both routes below. It changes the stored notification, so the next listing shows it
    // as read; an unknown id changes nothing and still succeeds.
    const ler = ({ body }: FastifyRequest) => {
      const aviso = mundo.conteudo.notificacoes.find(
        ({ id }) => id === (body as { notificationId: number }).notificationId,
      );
      if (aviso) aviso.cliente_notificacoes = [{ visualizada: true }];
      return { success: true };
    };
    ws.post('/loja/notificacoes/set_notification_read', lida, ler);
    ws.post('/loja/notificacoes/set_notification_read_by_client', lida, ler);

    // Looks the list up by slug alone, without the membership check of "lista", because an invited
    // customer is not a participant yet. If there is no such list, the answer still has success
    // true but lacks "minhaLista".
    ws.get<{ Params: { slug: string } }>('/loja/minha-listas/view/:slug', (request) => {
      filialDoCabecalho(request);
      const lista = mundo.conteudo.listas.find((uma) => uma.slug === request.params.slug);
      return lista
        ? { success: true, minhaLista: mundo.conteudo.registro(lista, request.dono.clienteId) }
        : { success: true };
    });
    ws.get<{ Params: { lista: string } }>('/loja/minha-lista-clientes/users/:lista', (request) => {
      filialDoCabecalho(request);
      const { lista } = request.params;
      // Accepts a slug or an id. A slug turned into a number is NaN, so it can't match an id by
      // accident. The owner isn't among the users returned.
      const dela = mundo.conteudo.listas.find((uma) => uma.slug === lista || uma.lista_id === Number(lista));
      const users = (dela?.participantes ?? []).map((id) => ({
        id,
        cliente: { nome_completo: mundo.conta.cadastro(id).cliente.nome_completo },
      }));
      return { success: true, users };
    });

    // The ids 1 to 3 come from the position, so reordering the subjects would change them.
    const assuntos = ['Elogio', 'Dúvida', 'Reclamação'].map((descricao, n) => ({ id: n + 1, descricao }));
    ws.get('/loja/assuntos/listagem', () => ({ success: true, assuntos }));
    const mensagem = registro(
      {
        assunto_id: { anyOf: [inteiro, textoPreenchido] },
        mensagem: textoPreenchido,
        realizado: umDe('C'),
        tipo_painel_mensagem_id: umDe(1),
      },
      {
        compra_id: ouNulo({ anyOf: [inteiro, texto] }),
        cliente_id: inteiro,
        nome: ouNulo(texto),
        email: ouNulo(texto),
        telefone: ouNulo(texto),
      },
    );
    // The message is checked against the schema and then dropped.
    ws.post('/loja/painel-mensagens/add', { schema: { body: mensagem } }, () => ({ success: true }));
  },
};
