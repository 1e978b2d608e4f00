/*
 * Buys the ingredients of one recipe and returns to the list, which has to look as it did before.
 * The list starts with 10 recipes and grows to 16 after a scroll, so the position of one link is
 * measured before the growth, after it, and again after the way back. In between, the purchase
 * runs through the choice of a delivery, and the cart is read directly from the store.
 */
import { ANA, entrar, expect, naFrente, test } from './test.ts';

test('the ingredients of a recipe go into the cart once, and the list keeps its scroll position', async ({
  page,
  loja,
}) => {
  await entrar(page);
  await page.goto('/receitas');
  const receitas = naFrente(page).getByRole('link', { name: /Ingredientes$/ });
  await expect(receitas).toHaveCount(10);
  const ultima = naFrente(page).getByRole('link', { name: 'Sanduíche Natural' });
  // The top of the link within the window, rounded so that fractions of a pixel don't fail the
  // exact comparisons below.
  const lugar = async () => Math.round((await ultima.boundingBox())?.y ?? 0);
  await ultima.scrollIntoViewIfNeeded();
  await ultima.hover(); // scrolls the link into view, so that the click below doesn't scroll
  const antes = await lugar();
  await expect(receitas).toHaveCount(16);
  // The six recipes that arrived later must not push the link away from where it was.
  expect(await lugar()).toBe(antes);

  await ultima.click();
  await naFrente(page).getByRole('button', { name: 'Comprar todos ingredientes' }).click();
  await expect(page).toHaveURL('/entrega-retirada');
  await naFrente(page).getByRole('button', { name: /^Casa/ }).click();
  await naFrente(page).getByRole('button', { name: 'Confirmar' }).click();
  const pronto = page.getByRole('dialog', { name: 'Ingredientes adicionados ao carrinho!' });
  await pronto.getByRole('button', { name: 'Fechar' }).click();
  const linhas = loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas;
  // `toEqual` compares the whole list: ingredients that went in twice would show as more lines or
  // as doubled numbers, such as 2, 4, 2.
  expect(linhas?.map(({ quantidade }) => quantidade)).toEqual([1, 2, 1]);

  await naFrente(page).getByRole('button', { name: 'Voltar' }).click();
  await expect(page).toHaveURL('/receitas');
  expect(await lugar()).toBe(antes);
  // The list has to come back with its 16 recipes, not start again with 10.
  await expect(receitas).toHaveCount(16);
});
