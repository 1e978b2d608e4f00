/*
 * Checks that a page left open under another one stays passive but keeps what was typed into it.
 * The path goes from a message to the cart and on to a product, then back step by step. Counting
 * `view_cart` events shows whether the covered cart reacts.
 */
import { encherCarrinho, entrar, expect, naFrente, type Page, test } from './test.ts';

const vezes = (page: Page, evento: string) =>
  page.evaluate((nome) => {
    const { dataLayer = [] } = window as { dataLayer?: ArrayLike<unknown>[] };
    // Each entry is array-like with the event's name at index 1. Without a `dataLayer` the count
    // is 0.
    return Array.from(dataLayer).filter((comando) => comando[1] === nome).length;
  }, evento);

test('a page below another page does nothing, and keeps its state', async ({ page, loja }) => {
  const pagina = naFrente(page);
  const mais = pagina.getByRole('button', { name: 'Aumentar quantidade' }).first();
  const quantidade = pagina.getByRole('textbox', { name: 'Quantidade do produto' }).first();
  const mensagem = pagina.getByRole('textbox');
  encherCarrinho(loja);
  await entrar(page);

  await page.goto('/fale-conosco');
  await pagina.getByRole('button', { name: 'Mensagem', exact: true }).click();
  await mensagem.fill('O pão estava ótimo');
  await page.getByRole('button', { name: 'Carrinho', exact: true }).click();
  await expect(quantidade).toHaveValue('2');
  await pagina.getByRole('link', { name: 'Pão Francês' }).first().click();
  await expect(page).toHaveURL(/\/produto\//);

  // A snapshot, because visiting the cart has already counted. Adding from the product page must
  // leave it unchanged; returning to the cart must raise it.
  const vistas = await vezes(page, 'view_cart');
  await mais.click();
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
  expect(await vezes(page, 'view_cart')).toBe(vistas);
  await page.goBack();
  await expect(page).toHaveURL('/carrinho');
  await expect(quantidade).toHaveValue('3');
  await expect.poll(() => vezes(page, 'view_cart')).toBeGreaterThan(vistas);
  await page.goBack();
  await expect(mensagem).toHaveValue('O pão estava ótimo');
});
