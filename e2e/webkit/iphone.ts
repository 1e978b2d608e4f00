/** Tests the phone app in WebKit, the engine of every iPhone, for faults that Chromium doesn't show. */
import assert from 'node:assert/strict';
import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, beforeEach, test } from 'node:test';
import type { TestContext } from 'node:test';
import type { FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { criarLoja } from '../../demo-store/loja.ts';
import { serve } from '../site.ts';
import { eventually, openWebKit } from './webkit.ts';

const ANA = 1001;
const CESTA = 9001;

/**
 * The tests run against a finished build, so changes in the sources show only after a new one.
 */
const built = process.env['APP_FOLDER'] ?? 'dist';
const app = await serve(built);
const loja = criarLoja();

/**
 * Holds the payments as the app sent them, to compare with the sum on the screen. `loja.reset()`
 * doesn't empty this list.
 */
const pagamentos: FinalizacaoCompra['compra_pagamentos'] = [];
// Fastify runs `preHandler` once the body is parsed. The hook must be added before `listen`,
// because a started server accepts no more hooks.
loja.http.addHook('preHandler', async ({ url, body }) => {
  if (url.includes('/compras/processo/')) pagamentos.push(...(body as FinalizacaoCompra).compra_pagamentos);
});
await loja.http.listen({ host: '127.0.0.1', port: 4400 }).catch((cause) => {
  throw new Error('The built app looks for the demo store at port 4400. End what uses this port: "npm start"?', {
    cause,
  });
});

beforeEach(() => loja.reset());
after(async () => {
  app.close();
  await loja.http.close();
});

/**
 * Opens a browser for one test and logs Ana in. `type` writes into the focused field, so a press
 * on the field's label has to come before it.
 */
const comoAna = async (t: TestContext) => {
  const { open, ...iphone } = await openWebKit(t);
  const abrir = (endereco: string) => open(`http://localhost:${app.port}${endereco}`);
  const { press, type } = iphone;
  await abrir('/login');
  await press('Email, CPF ou CNPJ*');
  await type('ana@mercado-demo.example');
  await press('Senha*');
  await type('segredo1');
  await press('Entrar');
  await press('Não'); // no login by biometrics
  return { abrir, ...iphone };
};

test('a cart is paid in cash, and what is typed as cash replaces the shown sum', async (t) => {
  loja.ligar({ sem_perguntas: true });
  // Puts two pieces into Ana's cart at the store itself. "Adicionar" below adds the third, which
  // the last check counts.
  loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, 1, [{ mercadoria_id: CESTA, quantidade: 2 }]);
  const { press, type, see, text } = await comoAna(t);
  await press('Adicionar');
  await press('Carrinho');
  await press('Finalizar Compra');
  await press('Escolher e agendar entrega');
  await press('Entrega agendada');
  await press('08:00 às 10:00');
  await press('Confirmar');
  await press('Realizar Pagamento');
  await press('Escolher uma forma de pagamento');
  await press('Pagar na Entrega');
  await press('Dinheiro');
  await press('Confirmar');
  await press('Finalizar Compra');
  await press('TROCO PARA*');
  await type('100');
  await press('Confirmar');
  await see(/Troco para\s+R\$\s100,00/);

  // Reads the sum before the last press replaces the page: "R$ 59,80" gives "59" and "80", joined
  // to "59.80" for `Number`. The pattern knows no thousands separator, so the total must stay
  // below 1000.
  const total = /Total\s+R\$\s(\d+),(\d+)/
    .exec(await text())
    ?.slice(1)
    .join('.');
  await press('Finalizar Compra');
  await see(/Compra Finalizada/);
  assert.deepEqual(
    pagamentos.map(({ valor, valor_declarado }) => [valor, valor_declarado]),
    [[Number(total), 100]],
  );
  assert.equal(loja.mundo.compras.todas[0]?.total_itens, 3);
});

test("the browser's back shows nothing of a customer who has logged out", async (t) => {
  const deAna = /Ana Souza|529\.982\.247-25|ana@mercado-demo\.example/;
  const { abrir, press, see, text, back } = await comoAna(t);
  await press('Menu');
  await press('Meu Perfil');
  await see(deAna);
  // Loads the app anew. The browser keeps the page with the profile frozen, and shows it again after a step back.
  await abrir('/menu');
  await see(/Aguardando atendimento/); // the purchases move "Deslogar"
  await press('Deslogar');
  await press('Sim');
  await see(/Hortifrúti/);
  await back();
  await see(/Já tenho uma conta/);
  await back();
  // Both checks must pass on the same attempt. The first alone would also pass on an empty page,
  // and the second shows that the store's content is there.
  await eventually(async () => {
    assert.doesNotMatch(await text(), deAna);
    assert.match(await text(), /Hortifrúti/);
  });
});

test('the app starts after a visit at which its code was missing', async (t) => {
  const folder = mkdtempSync(join(tmpdir(), 'site-'));
  // Only the HTML is there at the first visit, so the scripts that it names can't be loaded.
  cpSync(join(built, 'index.html'), join(folder, 'index.html'));
  const site = await serve(folder);
  t.after(() => {
    site.close();
    rmSync(folder, { recursive: true });
  });
  const { open, see } = await openWebKit(t);
  await open(`http://localhost:${site.port}`);
  await see(/Algo deu errado/);
  // Completes the folder behind the same server. The address stays the same, so the second visit
  // meets whatever the browser has kept from the failed one.
  cpSync(built, folder, { recursive: true });
  await open(`http://localhost:${site.port}`);
  await see(/Hortifrúti/);
});
