/*
 * Checks searching from the shop's own field and from the menu. Results appear while the customer
 * is still typing and the field keeps the focus, whereas Enter moves the focus to the heading. A
 * step back brings back the earlier word together with its results.
 */
import { expect, naFrente, test } from './test.ts';

test('the search field of the shop can be typed into at once', async ({ page }) => {
  await page.goto('/loja');
  const busca = naFrente(page).getByRole('searchbox');
  await busca.click();
  await page.keyboard.type('leite', { delay: 50 });
  await expect(page).toHaveURL(/termo=leite/);
  await expect(busca).toHaveValue('leite');
  await expect(naFrente(page).getByRole('article').first()).toContainText('Leite');
});

test('the menu leads a visitor to the search, whose field stays above the results', async ({ page }) => {
  // Locators look up their elements at each use, so these can be made before the first page is
  // opened.
  const busca = naFrente(page).getByRole('searchbox');
  const produtos = naFrente(page).getByRole('article');
  await page.goto('/menu');
  await naFrente(page).getByRole('button', { name: 'Buscar' }).click();
  await expect(page).toHaveURL('/busca');
  await busca.fill('arroz');
  await expect(produtos.first()).toContainText('Arroz');
  await expect(busca).toBeFocused();
  await busca.fill('feijão');
  await busca.press('Enter');
  await expect(produtos.first()).toContainText('Feijão');
  await expect(naFrente(page).getByRole('heading', { level: 1 })).toBeFocused(); // tells screen readers

  await page.goBack();
  await expect(produtos.first()).toContainText('Arroz');
  await expect(busca).toHaveValue('arroz');
});
