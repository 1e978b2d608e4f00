/*
 * Checks where the focus and the window's title go when pages open and close. A new page puts the
 * focus on its main heading, and a step back returns it to the link that was used, except after a
 * search, where the results' heading gets it.
 */
import { expect, naFrente, test } from './test.ts';

test('a page that opens names the window and gets the focus, which a step back returns', async ({ page }) => {
  await page.goto('/mais-vendidos');
  const lista = naFrente(page).getByRole('heading', { level: 1, name: 'Mais Vendidos' });
  await expect(lista).toBeFocused();
  await expect(page).toHaveTitle('Mais Vendidos – mercado-demo.example');

  // Takes the eighth product instead of the first, so that a focus which merely returns to the top
  // of the list does not pass.
  const produto = naFrente(page).getByRole('article').nth(7).getByRole('link').first();
  await produto.press('Enter');
  await expect(page).not.toHaveTitle(/Mais Vendidos/);
  await expect(naFrente(page).getByRole('heading', { level: 1 }).last()).toBeFocused();

  await page.goBack();
  await expect(produto).toBeFocused();
  await expect(page).toHaveTitle('Mais Vendidos – mercado-demo.example');
});

test('a step back to the results of a search leaves the field alone: a phone would open its keyboard', async ({
  page,
}) => {
  await page.goto('/busca');
  const campo = naFrente(page).getByRole('searchbox');
  await campo.fill('arroz');
  await campo.press('Enter');
  const arroz = naFrente(page)
    .getByRole('link', { name: /^Arroz/ })
    .first();
  await arroz.click();
  await expect(page).toHaveURL(/\/produto\//);
  await page.goBack();
  await expect(naFrente(page).getByRole('heading', { name: 'Busca por "arroz"' })).toBeFocused();
});
