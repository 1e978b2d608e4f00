/*
 * Opens the recipes in a window of 1280 by 900 and expects 16 of them without scrolling, where the
 * narrower test first sees 10.
 */
import { expect, naFrente, test } from './test.ts';

test.use({ viewport: { width: 1280, height: 900 } });

test('recipes are loaded until they fill the window', async ({ page }) => {
  await page.goto('/receitas');
  await expect(naFrente(page).getByRole('link', { name: /Ingredientes$/ })).toHaveCount(16);
});
