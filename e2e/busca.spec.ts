/*
 * Types a word into the shop's search field with key presses, submits it with Enter, and checks
 * that the search page takes over the word and finds products for it.
 */
import { expect, naFrente, test } from './test.ts';

test("a word typed into the shop's header by keyboard is searched", async ({ page }) => {
  await page.goto('/loja');
  const campo = naFrente(page).getByRole('searchbox');
  await campo.focus();
  await campo.pressSequentially('arroz');
  await campo.press('Enter');
  await expect(page).toHaveURL('/busca');
  await expect(naFrente(page).getByRole('searchbox')).toHaveValue('arroz');
  await expect(naFrente(page).getByRole('article').first()).toContainText('Arroz');
});
