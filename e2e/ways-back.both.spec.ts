import { avisar, cortar, expect, naFrente, test } from './test.ts';

test('a page whose code comes late has a button that tries again', async ({ page }) => {
  const religar = await cortar(page, '**/colecoes.container*.js');
  await page.goto('/colecoes');
  const tentar = page.getByRole('button', { name: 'Tentar novamente' });
  await expect(tentar).toBeVisible();
  const tentada = page.waitForRequest('**/colecoes.container*.js');
  await tentar.click();
  await tentada;
  await expect(tentar).toBeVisible();
  religar();
  // When the customer returns to the app, the app loads the page again without a press.
  await avisar(page, 'resume');
  await expect(naFrente(page).getByRole('article').first()).toBeVisible();
  await expect(page).toHaveURL('/colecoes');
});
