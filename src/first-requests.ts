/**
 * Makes the start faster. Runs in `index.html` while the app's code is still loading, and already loads the code of the
 * opened page and the first answers of the store. `first-answers.interceptor.ts` passes these answers to the app. The
 * app sends the request itself if an answer is missing. Only builds (`npm run build`) contain this script: `npm start`
 * works without it.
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
import { fetchWithRetry } from './fetch-with-retry';
import './missing-app';

declare const LOJA_ENVIRONMENT: Environment;
declare const PAGES: PageCode[];

interface Loja {
  filial: Filial;
  parametros?: Parametros;
  localizacaoArquivos?: Bucket[];
}

/**
 * A showcase as the store sends it. `perfil_ids` may be null: the interceptor that replaces null by an empty list runs
 * only in the app, not in this script.
 */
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
  const answer = fetchWithRetry(address, {
    headers: {
      // Only the store API gets these headers. Other requests go to a service that all stores share.
      ...(address.startsWith(store) && storeHeaders(storeDomain(environment, location.hostname), orgId)),
      'sessao-id': storage.getItem('sessao-id') ?? '',
      Authorization: authorization,
    },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  }).then((reply) =>
    reply.ok ? (reply.json() as Promise<{ data: Data }>) : Promise.reject(new Error(reply.statusText)),
  );
  answer.catch(() => undefined); // otherwise the browser reports a failure that the app hasn't handled yet
  // Answers about a store (prices, offers) depend on the login. The other answers are the same for every customer.
  const isShop = address.includes('/centro_distribuicao/');
  answers.set(address, { answer, askedAt: Date.now(), ...(isShop && { authorization }) });
  return answer;
}

function fetchPages(): void {
  const pages = codeOf(PAGES, location.pathname).map(({ files }) => files);
  for (const file of new Set(pages.flat())) {
    document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href: file }));
  }
  // Runs the page's code while the app still waits for the store. If this fails, the router loads the code again, and
  // reports a failure.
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
  if (!filial || outra) return; // without exactly one supermarket, the app will show an error itself
  const { data: loja } = await ask<Loja>(`${store}/loja/omnichannel/${filial.id}`, token);
  const centro = lojaLembrada(storage, loja.filial) ?? loja.filial.centro_distribuicao_padrao_id;
  void ask(`${store}/loja/centros_distribuicoes/${centro}`, token);
  if (opensWithShop(loja)) await askForShop(loja, centro, customer || token);
}

/** Returns true if the app will open with the shop's home, not with a login, the choice of a store, or another page. */
function opensWithShop({ filial, parametros }: Loja): boolean {
  const address = location.pathname;
  if (filial.em_manutencao || !['/', '/home', '/loja'].includes(address)) return false;
  if (isApp && filial.exibe_home_omni && address !== '/loja') return false;
  const { exige_autenticacao, multiplos_cds, selecao_cd_obrigatorio } = parametros ?? {};
  const escolheAntes = multiplos_cds && selecao_cd_obrigatorio && !lojaLembrada(storage, filial);
  return Boolean(customer) || !(exige_autenticacao || escolheAntes);
}

/** Requests what the customer sees without scrolling. */
async function askForShop({ filial, localizacaoArquivos }: Loja, centro: number, token: string): Promise<void> {
  const shop = `${store}/filial/${filial.id}/centro_distribuicao/${centro}/loja`;
  const showcases = ask<Vitrine[] | null>(`${shop}/vitrines/dedicadas`, token);
  const highlights = ask<Produto[] | null>(`${shop}/vitrines/produtos/disponiveis?oferta_exclusiva=false`, token);
  void ask(`${shop}/classificacoes_mercadologicas/departamentos/arvore`, token);
  // Guesses the answer of `LayoutUtilsService.isMobile()`. After a wrong guess the app requests the banners itself.
  const device = isApp || navigator.userAgent.includes('Mobi') ? 'A' : 'S';
  void ask(`${shop}/banner/localizacao/vitrine-superior/dispositivo/${device}?`, token);

  let first = highlights;
  for (const { id, perfil_ids } of (await showcases).data ?? []) {
    const products = ask<Produto[] | null>(`${shop}/vitrines/${id}/produtos`, token);
    // The app shows showcases for the customer's profiles (`perfil_ids`) above the highlights. If there are any, load
    // the pictures of the first one instead of the highlights' pictures.
    if (first === highlights && perfil_ids?.length) first = products;
  }
  const files = localizacaoArquivos?.find(({ model }) => model === 'Produto')?.localizacao;
  const inWindow = Math.ceil(innerWidth / 200);
  for (const { imagem } of ((await first).data ?? []).slice(0, inWindow)) {
    if (files && imagem) new Image().src = `${files}/${imagem}`;
  }
}

// Ignore a failure here: the app will send the request again.
start().catch(() => undefined);
fetchPages();
