import { expect, naFrente, test } from './test.ts';

test.use({ viewport: { width: 1280, height: 900 } });

test('recipes that leave room in the window bring the next ones', async ({ page }) => {
  await page.goto('/receitas');
  await expect(naFrente(page).getByRole('link', { name: /Ingredientes$/ })).toHaveCount(16);
});
