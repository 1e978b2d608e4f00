/*
 * Checks the faults that the demo store can stage: lost answers, optional fields left out or sent
 * as null, and failing statuses. The tests share one store, which is reset before each of them;
 * they set its switches with `ligar`, send requests and compare the results. Lost answers are
 * tested both with injected requests and over a real connection.
 */
import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, beforeEach, describe, test } from 'node:test';
import { dominio, organizacao, tokenDoCliente } from './chaves.ts';
import { criarLoja } from './loja.ts';

const loja = criarLoja();
const caminho = `/v1/org/${organizacao}/filial/1/centro_distribuicao/1/loja/carrinhos`;
const headers = {
  DomainKey: dominio,
  OrganizationId: String(organizacao),
  Authorization: `Bearer ${tokenDoCliente(1001)}`,
  'sessao-id': '',
  'Content-Type': 'application/json',
};
const paes = (quantidade: number) => JSON.stringify({ mercadoria_id: 9003, quantidade, tipo: 1 });

/** Sends a request and returns the status of the answer, or 0 if no answer came. */
type Chamar = (method: 'GET' | 'POST', url: string, corpo?: string) => Promise<number>;

const direto: Chamar = async (method, url, payload) =>
  loja.http.inject({ method, url, headers, ...(payload && { payload }) }).then(
    ({ statusCode }) => statusCode,
    () => 0,
  );
const pelaRede: Chamar = async (method, url, body) => {
  // The system chooses the port, so the server must be listening before this is read.
  const { port } = loja.http.server.address() as AddressInfo;
  const resposta = fetch(`http://127.0.0.1:${port}${url}`, { method, headers, ...(body && { body }) });
  // A lost answer still has its headers sent, with status 200, so `fetch` itself can succeed.
  // Reading the body is what fails then, so the text must be read before the status is returned.
  return resposta.then(async (uma) => (await uma.text(), uma.status)).catch(() => 0);
};

describe('a staged answer', () => {
  beforeEach(() => loja.reset());
  after(() => loja.http.close());

  for (const [como, chamar] of Object.entries({ direto, pelaRede })) {
    test(`is lost after the request was carried out, as often as the switch says: ${como}`, async () => {
      if (chamar === pelaRede && !loja.http.server.listening) await loja.http.listen({ host: '127.0.0.1', port: 0 });
      const por = (quantidade: number) => chamar('POST', `${caminho}/atualizar_item/omnichannel`, paes(quantidade));
      // Reads the store's data directly, so it shows whether a request was carried out even when
      // no answer came.
      const quantidade = () => loja.mundo.compras.carrinhos.do('cliente 1001')?.linhas[0]?.quantidade;

      // The first POST uses up the count of 1, so the second is answered. The GET doesn't match
      // the key's verb.
      loja.ligar({ perder: { 'POST /carrinhos': 1 } });
      assert.equal(await chamar('GET', caminho), 200);
      assert.equal(await por(2), 0);
      assert.equal(quantidade(), 2);
      assert.equal(await por(3), 200);

      // `true` isn't counted down, and a key without a verb matches GET as well as POST.
      loja.ligar({ perder: { '/carrinhos': true } });
      assert.deepEqual([await por(4), await por(5), await chamar('GET', caminho)], [0, 0, 0]);
      assert.equal(quantidade(), 5);
      assert.deepEqual(loja.recusas, []);
    });
  }

  test('has no optional fields, or null in their place', async () => {
    await direto('POST', `${caminho}/atualizar_item/omnichannel`, paes(2));
    // The strict comparison tells a missing field (undefined) from one sent as null.
    const pesos = { todos: 1, ausentes: undefined, nulos: null };
    for (const opcionais of ['todos', 'ausentes', 'nulos'] as const) {
      loja.ligar({ opcionais });
      const { data } = (await loja.http.inject({ url: caminho, headers })).json();
      assert.deepEqual([data.peso_total, data.carrinho_id, data.preco], [pesos[opcionais], 7001, 10.2]);
    }
  });

  test('fails for the next calls only', async () => {
    // Each matching request takes one entry: 0 lets it pass, 503 makes it fail, and the list, by
    // then empty, lets the third pass.
    const falhar = { '/carrinhos': [0, 503] };
    loja.ligar({ falhar });
    const status = [await direto('GET', caminho), await direto('GET', caminho), await direto('GET', caminho)];
    assert.deepEqual(status, [200, 503, 200]);
    // The store shifts entries off its list as it goes, so this holds only if `ligar` leaves the
    // caller's list alone.
    assert.deepEqual(falhar, { '/carrinhos': [0, 503] });
  });
});
