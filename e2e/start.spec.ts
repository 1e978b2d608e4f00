/*
 * Checks how the app starts: the token and first page, the early request for a page's code, and
 * the message on phones that cannot run the app. The last two intercept the main script, one to
 * hold it back and one to replace it.
 */
import { tokenDaLoja } from '../demo-store/chaves.ts';
import { expect, naFrente, test } from './test.ts';

test('the first start fetches the store token and opens the shop', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/loja');
  await expect(page.getByRole('navigation', { name: 'Navegação principal' })).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('qor-token'))).toBe(tokenDaLoja);
  // On a page translated by the browser, the cart's total would never change.
  await expect(page.locator('html')).toHaveAttribute('translate', 'no');
});

test("a page's code is requested while the app's code is still loading", async ({ page }) => {
  // Starts waiting before the page opens, so that an early request is not missed.
  const codigo = page.waitForRequest('**/produto.container*.js');
  await page.route('**/main-*.js', async (route) => {
    // The main script is held until the page's code is requested. If only the main script could
    // request that code, both would wait for each other and the test would time out.
    await codigo;
    await route.continue();
  });
  await page.goto('/produto/9001/cesta-cafe-da-manha');
  await expect(naFrente(page).getByRole('heading', { level: 1 })).toBeVisible();
});

for (const { userAgent, update } of [
  { userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 15_0 like Mac OS X)', update: 'o sistema do seu aparelho' },
  {
    userAgent: 'Mozilla/5.0 (Linux; Android 8.0.0)',
    update: 'o Google Chrome e o Android System WebView na Play Store',
  },
]) {
  test.describe(`on a phone that is too old for the code of the app: ${userAgent}`, () => {
    test.use({ errosEsperados: ['SyntaxError'], userAgent });

    test('the customer is told what to update', async ({ page }) => {
      // "class {" cannot be parsed, as new syntax cannot on an old phone. None of the main script
      // runs, so the message has to come from elsewhere in the page.
      await page.route('**/main-*.js', (route) => route.fulfill({ contentType: 'text/javascript', body: 'class {' }));
      await page.goto('/');
      await expect(page.getByRole('alert')).toHaveText(`Para usar este aplicativo, atualize ${update}.`);
    });
  });
}
