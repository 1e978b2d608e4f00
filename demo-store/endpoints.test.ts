/*
 * Sends each example request to a store in the same process and checks that it succeeds, then that
 * faulty copies of its body are refused. `chamar` turns the short notation of an example into a
 * request. The tests share one store, so `encenar` resets it and runs the example's own
 * preparation before each request. A refusal must have a 4xx status and name the faulty field.
 */
import assert from 'node:assert/strict';
import { describe, test } from 'node:test';
import { exemplosDeCatalogo } from './catalogo/exemplos.ts';
import { dominio, novaSessao, organizacao, tokenDaLoja, tokenDoCliente } from './chaves.ts';
import { exemplosDeCompras } from './compras/exemplos.ts';
import { exemplosDaConta } from './conta/exemplos.ts';
import { exemplosDeConteudo } from './conteudo/exemplos.ts';
import type { Chamar, Exemplo } from './exemplo.ts';
import { criarLoja } from './loja.ts';

const loja = criarLoja();

const chamar: Chamar = async ({ chamada, corpo, cliente, filialID }) => {
  // `WS GET /loja/notificacoes` gives `WS`, `GET` and the address. Without a prefix, `via` falls
  // back to `API`, which adds a session header and puts the organization's path before the
  // address.
  const [, via = 'API', method = 'GET', url = ''] = /^(?:(WS|ABERTO) )?(\S+) (.+)$/.exec(chamada) ?? [];
  const headers: Record<string, string> = {
    DomainKey: dominio,
    OrganizationId: String(organizacao),
    Authorization: `Bearer ${cliente ? tokenDoCliente(cliente) : tokenDaLoja}`,
    ...(via === 'API' && { 'sessao-id': novaSessao('1') }),
    ...(filialID && { FilialID: '1' }),
  };
  const resposta = await loja.http.inject({
    method: method as 'GET',
    url: via === 'API' ? `/v1/org/${organizacao}${url}` : url,
    headers: via === 'ABERTO' ? {} : headers,
    ...(corpo && { payload: corpo }),
  });
  // A body that isn't a JSON object, such as an image, becomes an empty object instead of failing
  // to parse.
  return { status: resposta.statusCode, corpo: resposta.body.startsWith('{') ? resposta.json() : {} };
};

const encenar = async ({ antes }: Exemplo) => {
  loja.reset();
  await antes?.(loja, chamar);
};

/**
 * Returns wrong copies of the request, which the store must refuse. In each copy, a required field is missing or
 * misspelt.
 */
const comErro = (exemplo: Exemplo): [string, Exemplo][] => {
  const { corpo, opcionais = [] } = exemplo;
  // Brings the three forms of a body to a list. Without a body the list is empty, so there are no
  // wrong copies.
  const linhas = Array.isArray(corpo) ? corpo : corpo ? [corpo] : [];
  return Object.keys(linhas[0] ?? {})
    .filter((campo) => !opcionais.includes(campo))
    .flatMap((campo): [string, Exemplo][] => {
      // For `{ nome: 'Feira' }`, the two copies are `{}` and `{ nomex: 'Feira' }`.
      const { [campo]: valor, ...resto } = linhas[0] ?? {};
      // If the body is a list, its copy is a list with just the changed first line.
      const trocar = (linha: Record<string, unknown>) => (Array.isArray(corpo) ? [linha] : linha);
      return [
        [campo, { ...exemplo, corpo: trocar(resto) }],
        [`${campo}x`, { ...exemplo, corpo: trocar({ ...resto, [`${campo}x`]: valor }) }],
      ];
    });
};

describe('the demo store', () => {
  for (const exemplo of [...exemplosDaConta, ...exemplosDeCatalogo, ...exemplosDeCompras, ...exemplosDeConteudo]) {
    test(exemplo.chamada, async () => {
      await encenar(exemplo);
      const { status, corpo } = await chamar(exemplo);
      assert.ok(status < 300, `${status} ${JSON.stringify(corpo)}`);

      for (const [campo, errado] of comErro(exemplo)) {
        // The correct request may have changed the store, so each copy starts again from the
        // prepared state.
        await encenar(exemplo);
        const recusa = await chamar(errado);
        assert.ok(recusa.status >= 400 && recusa.status < 500, `accepted without "${campo}"`);
        // For a misspelt copy, `campo` is the wrong name: the refusal must mention `nomex`, not
        // just the missing `nome`.
        assert.ok(JSON.stringify(recusa.corpo).includes(campo), `the refusal doesn't name "${campo}"`);
      }
    });
  }

  test('refuses a request without its headers, and an unknown address', async () => {
    loja.reset();
    const semCabecalho = await loja.http.inject({ method: 'POST', url: '/v1/org/7/auth/loja/login', payload: {} });
    assert.equal(semCabecalho.statusCode, 400);
    const { status } = await chamar({ chamada: 'GET /loja/inexistente' });
    assert.equal(status, 404);
    // Both refusals are recorded. The reset at the start keeps those of earlier tests out of the
    // count.
    assert.equal(loja.recusas.length, 2);
  });
});
