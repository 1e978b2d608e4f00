/**
 * Stands in `index.html` itself, while the app's own code is still on its way. Asks for the code of the page that is
 * opened, and the store for what every start needs first, and then for what the shop's home shows at its top: the app
 * takes the answers over (`first-answers.interceptor.ts`). Only `npm run build` puts it in: `npm start` does without.
 */
import { apiAddress, storeDomain, storeHeaders } from '@app/core/api/store-api';
import { DeviceStorage } from '@app/core/environment/device-storage';
import { type Environment } from '@app/core/environment/environment';
import { type FirstAnswer } from '@app/core/http/first-answers.interceptor';
import { type Bucket } from '@app/core/models/bucket';
import { type Filial } from '@app/core/models/filial';
import { type Parametros } from '@app/core/models/parametros';
import { type Produto } from '@app/core/models/produto';
import { codeOf, type PageCode } from '@app/shell/app/first-page';
import { lojaLembrada } from '@app/state/cart-checkout/centro-distribuicao/loja-lembrada';
import { insist } from './insist';
import './missing-app';

declare const LOJA_ENVIRONMENT: Environment;
declare const PAGES: PageCode[];

interface Loja {
  filial: Filial;
  parametros?: Parametros;
  localizacaoArquivos?: Bucket[];
}

/** As the store sends it: only the app puts an empty list where there is none. */
interface Vitrine {
  id: number;
  perfil_ids: number[] | null;
}

type Reply<Data> = Promise<{ data: Data }>;

const environment = LOJA_ENVIRONMENT;
const { orgId, lojaUser, lojaAuthJWT, domainKey, apiServicesUrl, idAplicativo, isApp } = environment;
const store = `${apiAddress(environment)}/org/${orgId}`;
const storage = new DeviceStorage();
const customer = storage.getItem('cliente-token');
const answers = (globalThis.firstAnswers = new Map<string, FirstAnswer>());

function ask<Data>(address: string, token: string, body?: object): Reply<Data> {
  const authorization = `Bearer ${token}`;
  const answer = insist(address, {
    headers: {
      // The platform's own service knows no store.
      ...(address.startsWith(store) && storeHeaders(storeDomain(environment, location.hostname), orgId)),
      'sessao-id': storage.getItem('sessao-id') ?? '',
      Authorization: authorization,
    },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  }).then((reply) =>
    reply.ok ? (reply.json() as Promise<{ data: Data }>) : Promise.reject(new Error(reply.statusText)),
  );
  answer.catch(() => undefined); // it may fail before anybody takes it over
  // What the store says of itself serves whoever asks.
  const isShop = address.includes('/centro_distribuicao/');
  answers.set(address, { answer, askedAt: Date.now(), ...(isShop && { authorization }) });
  return answer;
}

function fetchPages(): void {
  const pages = codeOf(PAGES, location.pathname).map(({ files }) => files);
  for (const file of new Set(pages.flat())) {
    document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href: file }));
  }
  // The app runs by then, but still waits for the store. The router tells of what fails.
  addEventListener('DOMContentLoaded', () => {
    for (const [own] of pages) import(`./${own}`).catch(() => undefined);
  });
}

async function start(): Promise<void> {
  let token = storage.getItem('qor-token') ?? '';
  if (!token && domainKey) {
    const login = { domain: domainKey, username: lojaUser, key: lojaAuthJWT };
    ({ data: token } = await ask<string>(`${store}/auth/loja/login`, '', login));
  }
  const { data } = await ask<{ aplicativo: { filiais: { id: number }[] } }>(
    `${apiServicesUrl}/aplicativos/${idAplicativo}`,
    token,
  );
  const [filial, outra] = data.aplicativo.filiais;
  if (!filial || outra) return; // the app serves one branch, and says so
  const { data: loja } = await ask<Loja>(`${store}/loja/omnichannel/${filial.id}`, token);
  const centro = lojaLembrada(storage, loja.filial) ?? loja.filial.centro_distribuicao_padrao_id;
  void ask(`${store}/loja/centros_distribuicoes/${centro}`, token);
  if (opensWithShop(loja)) await askForShop(loja, centro, customer || token);
}

/** The first page is the shop's home, and nothing leads elsewhere before. */
function opensWithShop({ filial, parametros }: Loja): boolean {
  const address = location.pathname;
  if (filial.em_manutencao || !['/', '/home', '/loja'].includes(address)) return false;
  if (isApp && filial.exibe_home_omni && address !== '/loja') return false;
  const { exige_autenticacao, multiplos_cds, selecao_cd_obrigatorio } = parametros ?? {};
  const escolheAntes = multiplos_cds && selecao_cd_obrigatorio && !lojaLembrada(storage, filial);
  return Boolean(customer) || !(exige_autenticacao || escolheAntes);
}

/** What the window shows first. The rest is left to the page. */
async function askForShop({ filial, localizacaoArquivos }: Loja, centro: number, token: string): Promise<void> {
  const shop = `${store}/filial/${filial.id}/centro_distribuicao/${centro}/loja`;
  const showcases = ask<Vitrine[] | null>(`${shop}/vitrines/dedicadas`, token);
  const highlights = ask<Produto[] | null>(`${shop}/vitrines/produtos/disponiveis?oferta_exclusiva=false`, token);
  void ask(`${shop}/classificacoes_mercadologicas/departamentos/arvore`, token);
  // In between it depends on the browser, which only the app tells apart.
  const device = isApp ? 'A' : innerWidth > 1024 && 'S';
  if (device) void ask(`${shop}/banner/localizacao/vitrine-superior/dispositivo/${device}?`, token);

  let first = highlights;
  for (const { id, perfil_ids } of (await showcases).data ?? []) {
    const products = ask<Produto[] | null>(`${shop}/vitrines/${id}/produtos`, token);
    // These stand above the highlights.
    if (first === highlights && perfil_ids?.length) first = products;
  }
  const files = localizacaoArquivos?.find(({ model }) => model === 'Produto')?.localizacao;
  const inWindow = Math.ceil(innerWidth / 200);
  for (const { imagem } of ((await first).data ?? []).slice(0, inWindow)) {
    if (files && imagem) new Image().src = `${files}/${imagem}`;
  }
}

// Whatever fails is asked for again by the app, which tells the customer.
start().catch(() => undefined);
fetchPages();
