import { tokenDaLoja } from '../demo-store/chaves.ts';
import { expect, test } from './test.ts';

test('the first start fetches the store token and opens the shop', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/loja');
  await expect(page.getByRole('navigation', { name: 'Navegação principal' })).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('qor-token'))).toBe(tokenDaLoja);
});
