import { tokenDaLoja } from '../demo-store/chaves.ts';
import { expect, test } from './test.ts';

test('the first start fetches the store token', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByText('Loja conectada')).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('qor-token'))).toBe(tokenDaLoja);
});
