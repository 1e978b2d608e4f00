/*
 * Opens the shop with a customer token already in local storage, as if the login had happened on
 * an earlier visit. One group uses a token that the shop refuses and expects to end as a visitor
 * at /loja; the other logs out a real customer and checks which pages are left. Both depend on
 * comToken being called before the first goto.
 */
import { tokenDoCliente } from '../demo-store/chaves.ts';
import { expect, naFrente as pagina, type Page, test } from './test.ts';

const comToken = (page: Page, token: string) =>
  page.addInitScript((value) => {
    // The init script runs again at each page load in the tab. The session flag lets it write the
    // token the first time only; otherwise a reload would bring back a token that the app has just
    // removed.
    if (!sessionStorage.getItem('começou')) localStorage.setItem('cliente-token', value);
    sessionStorage.setItem('começou', 'sim');
  }, token);
const expirado = `cliente-1001.${'0'.repeat(24)}`;

test.describe('an expired login', () => {
  test.use({ recusasEsperadas: ['/'] });

  for (const endereco of ['/', '/ofertas', '/favoritos']) {
    test(`opens the shop for a visitor who asked for ${endereco}`, async ({ page }) => {
      await comToken(page, expirado);
      await page.goto(endereco);
      await expect(page).toHaveURL('/loja');
      await expect(pagina(page).getByRole('article').first()).toBeVisible();
      expect(await page.evaluate(() => localStorage.getItem('cliente-token'))).toBeFalsy();
    });
  }
});

test('the next customer finds nothing of the former one', async ({ page }) => {
  const irPara = async (endereco: string) => {
    await page.getByRole('button', { name: 'Menu', exact: true }).click();
    await pagina(page).getByRole('button', { name: endereco }).click();
  };
  await comToken(page, tokenDoCliente(1001));
  await page.goto('/loja');
  await irPara('Favoritos');
  await expect(pagina(page).getByRole('article').first()).toBeVisible();
  await irPara('Deslogar');
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  await expect(page).toHaveURL('/loja');
  // Ionic keeps earlier pages in the outlet, hidden behind the front one. A count of 1 proves that
  // the favourites page of the former customer is gone from the DOM as well.
  await expect(page.locator('ion-router-outlet > .ion-page')).toHaveCount(1);
});
