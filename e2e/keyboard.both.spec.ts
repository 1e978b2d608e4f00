import { expect, naFrente, test } from './test.ts';

test('a page that opens names the window and gets the focus, which a step back returns', async ({ page }) => {
  await page.goto('/mais-vendidos');
  const lista = naFrente(page).getByRole('heading', { level: 1, name: 'Mais Vendidos' });
  await expect(lista).toBeFocused();
  await expect(page).toHaveTitle('Mais Vendidos – Supermercado');

  const produto = naFrente(page).getByRole('article').nth(7).getByRole('link').first();
  await produto.press('Enter');
  await expect(page).not.toHaveTitle(/Mais Vendidos/);
  await expect(naFrente(page).getByRole('heading', { level: 1 }).last()).toBeFocused();

  await page.goBack();
  await expect(produto).toBeFocused();
  await expect(page).toHaveTitle('Mais Vendidos – Supermercado');
});
