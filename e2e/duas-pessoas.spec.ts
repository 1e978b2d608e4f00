/*
 * Hands one device from a first customer to a second and checks that nothing of the first remains.
 * `comAna` plants the first login, the tests end it in different ways, and `usarComoGilda` then
 * logs the second person in and looks at cart and notifications. Meanwhile `rastros` watches the
 * requests of the whole context for the first customer's token or email. It has to start after the
 * logout request, which rightly carries the token.
 */
import type { BrowserContext } from '@playwright/test';
import { tokenDoCliente } from '../demo-store/chaves.ts';
import type { LojaDemo } from '../demo-store/loja.ts';
import { ANA, encherCarrinho, expect, naFrente, type Page, test } from './test.ts';

const GILDA = 1008;
const CESTA = 9001;

/**
 * The token and the email of Ana, who used this device first. Once Gilda uses it, the app must neither show nor send
 * them.
 */
const deAna = [tokenDoCliente(ANA), 'ana@mercado-demo.example'];

/**
 * The script runs before the app's own code on every load and in every tab of the context. The
 * mark `usado` makes it plant the token a single time; without it, a reload after the logout would
 * log the first customer in again.
 */
const comAna = (context: BrowserContext) =>
  context.addInitScript((token) => {
    if (!localStorage.getItem('usado')) localStorage.setItem('cliente-token', token);
    localStorage.setItem('usado', 'sim');
  }, deAna[0]);

/**
 * Searches URL, headers and body of each request from the moment of the call. The returned array
 * keeps growing, so it must be checked after the steps it is meant to cover.
 */
const rastros = (context: BrowserContext) => {
  const achados: string[] = [];
  context.on('request', (pedido) => {
    const tudo = JSON.stringify([pedido.url(), pedido.headers(), pedido.postData()]);
    if (deAna.some((algo) => tudo.includes(algo))) achados.push(`${pedido.method()} ${pedido.url()}`);
  });
  return achados;
};

const aba = (page: Page, nome: string) => page.getByRole('button', { name: nome, exact: true }).click();
const noMenu = async (page: Page, nome: string) => {
  await aba(page, 'Menu');
  await naFrente(page).getByRole('button', { name: nome }).click();
};
const sair = async (page: Page) => {
  await noMenu(page, 'Deslogar');
  await aba(page, 'Sim');
  await expect(page).toHaveURL('/loja'); // the logout waits until the store has answered all changes of the cart
};

const usarComoGilda = async (page: Page, { mundo }: LojaDemo) => {
  // Gives the second person a cart with a different product, so that the two carts can be told
  // apart on screen.
  mundo.compras.incluir({ clienteId: GILDA, sessaoId: '' }, 1, [{ mercadoria_id: CESTA, quantidade: 1 }]);
  const pagina = naFrente(page);
  await noMenu(page, 'Já tenho uma conta');
  await pagina.getByRole('textbox').first().fill('gilda@mercado-demo.example');
  await pagina.getByRole('textbox').last().fill('segredo1');
  // Starts before the login is sent, because that request must not carry the old token either.
  const achados = rastros(page.context());
  await aba(page, 'Entrar');
  await page.getByRole('dialog', { name: 'Login com biometria' }).getByRole('button', { name: 'Não' }).click();
  await expect(page).toHaveURL('/loja');

  await page.getByRole('button', { name: 'Carrinho' }).click();
  await expect(pagina.getByText('Cesta Café da Manhã')).toBeVisible();
  // The bread belongs to the first customer's cart. The absence of any dialog also shows that no
  // leftover cart is offered to the second person.
  await expect(pagina.getByText('Pão Francês')).toBeHidden();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await noMenu(page, 'Notificações');
  await expect(pagina.getByText('Você ainda não tem notificações.')).toBeVisible();
  expect(achados).toEqual([]);
};

test.describe('the next person on the same device', () => {
  // Init scripts affect later navigations only, so the context is prepared before a test opens a
  // page.
  test.beforeEach(async ({ context, loja }) => {
    encherCarrinho(loja);
    await comAna(context);
  });

  test('logs in after a customer whose record could not be read', async ({ page, loja }) => {
    // Fails the customer record for the first token alone; other requests fall through to the
    // usual handling. The CORS header lets the app read the status 500, where otherwise the
    // browser would report a network error.
    await page.route('**/cliente/index', (route) =>
      route.request().headers()['authorization'] === `Bearer ${deAna[0]}`
        ? route.fulfill({ status: 500, headers: { 'access-control-allow-origin': '*' } })
        : route.fallback(),
    );
    await page.goto('/loja');
    await expect(naFrente(page).getByRole('article').first()).toBeVisible();
    await sair(page);
    await usarComoGilda(page, loja);
  });

  test('finds nobody logged in after a logout without an answer, nor after a reload', async ({ page, loja }) => {
    // Holds back the answer to the logout, so the app has to leave the account without it.
    loja.ligar({ demorar: { '/clientes/logout': 120_000 } });
    await page.goto('/loja');
    await noMenu(page, 'Deslogar');
    const saida = page.waitForRequest('**/clientes/logout');
    await aba(page, 'Sim');
    // The token must be forgotten on the device, yet still be sent with the logout, or the store
    // could not tell whose login ends.
    expect((await saida).headers()['authorization']).toBe(`Bearer ${deAna[0]}`);
    await expect(page).toHaveURL('/loja');
    // Watching starts here because the logout request contains the token. This list also covers
    // the reload, which the one inside `usarComoGilda` would miss.
    const achados = rastros(page.context());
    await page.reload();
    await usarComoGilda(page, loja);
    expect(achados).toEqual([]);
  });

  test('finds nobody logged in in other tabs, and later her own login', async ({ context, page, loja }) => {
    // A tab in the same context shares `localStorage` with the first, unlike a new context.
    const outra = await context.newPage();
    await outra.goto('/minha-conta');
    const paginaDaOutra = naFrente(outra);
    await expect(paginaDaOutra.getByText('Ana Souza')).toBeVisible();
    // Bring this tab to the front: in the background, it would be drawn only once a second.
    await page.bringToFront();
    await page.goto('/loja');
    await sair(page);
    // Nothing is pressed in this tab: it must notice by itself that the login has ended in the
    // other one.
    await expect(outra).toHaveURL('/loja');

    await usarComoGilda(page, loja);
    await outra.bringToFront();
    // The second tab is not reloaded, so it has to take over the new login and show that person's
    // cart.
    await outra.getByRole('button', { name: 'Carrinho' }).click();
    await expect(paginaDaOutra.getByText('Cesta Café da Manhã')).toBeVisible();
  });
});
