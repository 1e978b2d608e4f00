/**
 * Stands in `index.html` itself, and asks the store for what every start needs first: the app's own code is still on its
 * way then, and takes the answers over (`first-answers.interceptor.ts`).
 */
import { apiAddress, storeDomain, storeHeaders } from '@app/core/api/store-api';
import { type Environment } from '@app/core/environment/environment';
import { type Filial } from '@app/core/models/filial';

declare const LOJA_ENVIRONMENT: Environment;

const environment = LOJA_ENVIRONMENT;
const { orgId, lojaUser, lojaAuthJWT, domainKey, apiServicesUrl, idAplicativo } = environment;
const store = `${apiAddress(environment)}/org/${orgId}`;
const headers = {
  ...storeHeaders(storeDomain(environment, location.hostname), orgId),
  'sessao-id': localStorage.getItem('sessao-id') ?? '',
};
const answers = (globalThis.firstAnswers = new Map<string, Promise<unknown>>());

function ask<Data>(address: string, token: string, body?: object): Promise<{ data: Data }> {
  const answer = fetch(address, {
    headers: { ...headers, Authorization: `Bearer ${token}` },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  }).then((reply) =>
    reply.ok ? (reply.json() as Promise<{ data: Data }>) : Promise.reject(new Error(reply.statusText)),
  );
  answers.set(address, answer);
  return answer;
}

async function start(): Promise<void> {
  let token = localStorage.getItem('qor-token') ?? '';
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
  const loja = await ask<{ filial: Filial }>(`${store}/loja/omnichannel/${filial.id}`, token);
  await ask(`${store}/loja/centros_distribuicoes/${loja.data.filial.centro_distribuicao_padrao_id}`, token);
}

// Whatever fails is asked for again by the app, which tells the customer.
start().catch(() => undefined);
