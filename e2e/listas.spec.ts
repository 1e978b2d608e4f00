/*
 * Follows shopping lists through filling, changing, buying and sharing. The tests act in the
 * browser and hold on to the list objects of `loja.mundo`, which show what the store has saved.
 * Where a page could run ahead of the store, they poll such an object before moving on.
 */
import { ANA, encherCarrinho, entrar, expect, naFrente, type Page, test } from './test.ts';

const [DO_MES, MACA] = [31, 11_101];

/**
 * Playwright ignores `exact` for a regular expression, so /Hortifrúti/ matches a part of the name,
 * while a string must match all of it.
 */
const apertar = (page: Page, nome: string | RegExp) =>
  naFrente(page).getByRole('button', { name: nome, exact: true }).click();
/**
 * The exact name matters: without it, "Adicionar" would also match longer names such as "Adicionar
 * produtos".
 */
const adicionar = (page: Page, produto: string) =>
  naFrente(page)
    .locator('qor-card-produto', { hasText: produto })
    .getByRole('button', { name: 'Adicionar', exact: true })
    .click();

test('a new list is filled from favourites and a search, and is put into the cart completely', async ({
  page,
  loja,
}) => {
  const { conteudo, compras } = loja.mundo;
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/minhas-listas');
  await apertar(page, 'Nova Lista');
  await page.getByRole('textbox', { name: 'Nomear lista' }).fill('Feira');
  await apertar(page, 'Confirmar');
  await apertar(page, 'Acessar lista!');
  await expect(naFrente(page)).toContainText('Sem itens');
  // The newest list is the last one. The constant keeps pointing at the same object, so its
  // `itens` can be polled later.
  const lista = conteudo.listas.at(-1);
  expect(lista?.nome).toBe('Feira');

  await apertar(page, 'Adicionar produtos na lista');
  await expect(page).toHaveURL(/\/itens$/);
  await apertar(page, 'Adicionar produtos');
  await expect(page).toHaveURL(/\/add$/);
  await adicionar(page, 'Maçã Gala');
  await naFrente(page).getByRole('searchbox').fill('maçã verde');
  await adicionar(page, 'Maçã Verde');
  // Waits until both products are saved. Going back earlier could load the list with only one of
  // them.
  await expect.poll(() => lista?.itens.size).toBe(2);

  await apertar(page, 'Voltar');
  await expect(naFrente(page).locator('qor-card-produto')).toHaveCount(2);
  await apertar(page, 'Voltar');
  // The number of items and the price stand in separate elements, so their texts join without a
  // space between them.
  await expect(naFrente(page)).toContainText('2 itensR$ 22,88');
  await apertar(page, 'Comprar Lista (2 itens)');
  await page.getByRole('button', { name: 'Finalizar compra' }).click();
  await expect(page).toHaveURL('/carrinho');
  await expect(naFrente(page)).toContainText('Maçã Verde');
  // The two products of the list join the one line that `encherCarrinho` had put there, which
  // makes three.
  expect(compras.carrinhos.do(`cliente ${ANA}`)?.linhas).toHaveLength(3);
});

test('changed quantities of a long list are shown on both of its pages', async ({ page, loja }) => {
  const itens = loja.mundo.conteudo.lista(DO_MES, ANA).itens;
  await entrar(page);
  await page.goto(`/minhas-listas/detalhes/${DO_MES}/itens`);
  const cartoes = naFrente(page).locator('qor-card-produto');
  await apertar(page, /Hortifrúti/);
  await expect(cartoes).toHaveCount(6);

  await apertar(page, 'Adicionar produtos');
  await expect(page).toHaveURL(/\/add$/);
  const maca = cartoes.filter({ hasText: 'Maçã Gala' });
  await expect(maca.locator('input')).toHaveValue('500g'); // this product is on the second page of the shopping list
  await maca.getByRole('button').nth(1).click();
  // The store counts portions and the card shows weight: one portion is "500g", so 2 in the store
  // must read "1kg" on the card. Polling makes sure that the change is saved before the step back.
  await expect.poll(() => itens.get(MACA)).toBe(2);

  await apertar(page, 'Voltar');
  await expect(page).toHaveURL(/\/itens$/);
  await expect(cartoes).toHaveCount(26);
  // The list was already open before the change. Its card must show the new weight even though the
  // product lies beyond the first page.
  await expect(cartoes.filter({ hasText: 'Maçã Gala' }).locator('input')).toHaveValue('1kg');
});

test('an invited customer logs in, joins the list, and finds it among the shared lists', async ({ page }) => {
  await page.goto('/compartilhar-lista/vaquinha-do-escritorio-35');
  const campos = naFrente(page).getByRole('textbox');
  await campos.first().fill('ana@mercado-demo.example');
  await campos.last().fill('segredo1');
  await apertar(page, 'Entrar');
  // The question comes up after the login and has to be answered before the invitation can be
  // used.
  await page.getByRole('dialog', { name: 'Login com biometria' }).getByRole('button', { name: 'Não' }).click();
  await apertar(page, 'Participar da Lista');
  await apertar(page, 'Acessar Lista');
  await expect(naFrente(page)).toContainText('NomeVaquinha do escritório');
  await expect(naFrente(page)).toContainText('Pão Francês');
  // Loads the app anew, so the shared list has to come from the store and can't be left over from
  // joining it.
  await page.goto('/minhas-listas');
  await naFrente(page).getByRole('button', { name: 'Compartilhadas' }).click();
  await expect(naFrente(page).getByRole('link', { name: /^Vaquinha do escritório/ })).toBeVisible();
});
