/*
 * Lists example requests for the store's content, which endpoints.test.ts sends one by one and
 * expects to succeed. Addresses that need the same headers are grouped in arrays and turned into
 * examples at the end, beside the requests that are written out in full. The ids in them refer to
 * the demo data, such as recipe 501 and iframe 71.
 */
import type { Exemplo } from '../exemplo.ts';

const cliente = 1001;
const FC = '/filial/1/centro_distribuicao/1/loja';

/**
 * These carry no customer, so the test sends them with the store's own token. List 1201 holds the
 * ingredients of recipe 501.
 */
const doVisitante = [
  '/loja/receitas?page=2',
  '/loja/receitas/501',
  `${FC}/listas/ingredientes/1201/itens`,
  `${FC}/banner/localizacao/vitrine-superior/dispositivo/A?`,
  `${FC}/banner/localizacao/classificacao-mercadologica/dispositivo/S?cm.id=10`,
  `${FC}/omnichannel/home`,
  `${FC}/injecao_iframe/A/listar`,
  `${FC}/injecao_iframe/71`,
];
const doCliente = [
  `${FC}/listas/personalizadas/minhas_listas`,
  `${FC}/listas/personalizadas/compartilhadas`,
  `${FC}/listas/personalizadas/31`,
  `${FC}/listas/personalizadas/31/itens?page=2&departamento=0`,
  `${FC}/listas/31/filtro`,
];
/**
 * `filialID` adds the `FilialID` header, and the prefix `WS` keeps the address as it stands,
 * without `/v1/org/` and the organization before it.
 */
const comFilial = [
  '/loja/paginas/index/1',
  '/loja/notificacoes',
  '/loja/minha-listas/view/churrasco-da-turma-33',
  '/loja/minha-lista-clientes/users/33',
];

/**
 * The test also sends each body with a field removed or misspelt and expects a refusal, so a field
 * that the store can do without must be named in `opcionais`. The store is reset before each
 * example, so deleting list 32 doesn't affect the others.
 */
export const exemplosDeConteudo: Exemplo[] = [
  ...doVisitante.map((endereco) => ({ chamada: `GET ${endereco}` })),
  ...doCliente.map((endereco) => ({ chamada: `GET ${endereco}`, cliente })),
  ...comFilial.map((endereco) => ({ chamada: `WS GET ${endereco}`, cliente, filialID: true })),
  { chamada: 'WS GET /loja/textos/slug/termos-de-trocas' },
  { chamada: 'WS GET /loja/assuntos/listagem' },
  { chamada: 'ABERTO GET /files/produtos/250x250/banana.svg' },
  { chamada: 'ABERTO GET /files/banner_imagens/festival-largo.svg' },
  { chamada: 'POST /filial/1/loja/listas/add', cliente, corpo: { nome: 'Feira' } },
  { chamada: `PUT ${FC}/listas/edit/31`, cliente, corpo: { nome: 'Feira' } },
  { chamada: 'DELETE /filial/1/loja/listas/delete/32', cliente },
  {
    chamada: 'POST /filial/1/loja/listas/personalizadas/aceitar_convite',
    cliente,
    corpo: { slug: 'vaquinha-do-escritorio-35' },
  },
  {
    chamada: `POST ${FC}/listas/personalizadas/atualizar-produto-lista`,
    cliente,
    corpo: { minha_lista_id: 31, quantidade: 2, produto_id: 9001 },
  },
  { chamada: `POST ${FC}/carrinhos/incluir_minha_lista`, cliente, corpo: { minha_lista_id: 33 } },
  { chamada: `POST ${FC}/carrinhos/incluir_lista_ingredientes`, corpo: { lista_ingrediente_id: 1202 } },
  { chamada: 'POST /loja/banner/add', corpo: { id: 1001 } },
  { chamada: 'POST /loja/banner/home/add', corpo: { bannerId: 1101 } },
  {
    chamada: 'WS POST /loja/notificacoes/save_token',
    filialID: true,
    corpo: { token: 'abc', platform: 'android' },
  },
  { chamada: 'WS POST /loja/notificacoes/set_notification_read', corpo: { notificationId: 1 } },
  { chamada: 'WS POST /loja/notificacoes/set_notification_read_by_client', cliente, corpo: { notificationId: 1 } },
  {
    chamada: 'WS POST /loja/painel-mensagens/add',
    corpo: { assunto_id: 1, mensagem: 'Parabéns!', realizado: 'C', tipo_painel_mensagem_id: 1 },
  },
];
