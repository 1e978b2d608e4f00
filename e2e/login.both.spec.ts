/*
 * Checks how a login begins, expires and ends, and what the browser's back button does around it.
 * `comToken` plants a stored login, while other tests fill in the forms; `sair` logs out through
 * the menu. After that the tests look for leftovers of the previous customer in pages, fields and
 * destinations. Planting a token works only before the first `goto`, because the app finds it
 * while loading.
 */
import { tokenDoCliente } from '../demo-store/chaves.ts';
import { ANA, avisar, expect, ir, naFrente, type Page, parado, test } from './test.ts';

const EXPIRADO = `cliente-${ANA}.${'0'.repeat(24)}`;

/**
 * Stores a login before the first page load, as if from an earlier visit. A reload must not restore a deleted login.
 */
const comToken = (page: Page, token: string) =>
  page.addInitScript((value) => {
    // This script runs on each load, but the mark in `sessionStorage` outlives a reload of the
    // tab. The token is therefore written only on the first one.
    if (!sessionStorage.getItem('começou')) localStorage.setItem('cliente-token', value);
    sessionStorage.setItem('começou', 'sim');
  }, token);
/**
 * Searches the whole page and not just the front one, because the tabs lie outside the pages they
 * open.
 */
const aba = (page: Page, nome: string) => page.getByRole('button', { name: nome, exact: true }).click();
const noMenu = async (page: Page, nome: string) => {
  await aba(page, 'Menu');
  await naFrente(page).getByRole('button', { name: nome }).click();
};
/**
 * Ends only when the shop is open, so a caller can go on at once with the visitor's view.
 */
const sair = async (page: Page) => {
  await noMenu(page, 'Deslogar');
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  await expect(page).toHaveURL('/loja');
};

test.describe('an expired login', () => {
  test.use({ recusasEsperadas: ['/'] });

  // Whatever was asked for, even the favourites, the visitor ends up in the shop.
  for (const endereco of ['/', '/ofertas', '/favoritos']) {
    test(`opens the shop for a visitor who asked for ${endereco}`, async ({ page }) => {
      await comToken(page, EXPIRADO);
      await page.goto(endereco);
      await expect(page).toHaveURL('/loja');
      // Accepts a missing entry as well as an empty one; what counts is that no token is left for
      // the next load.
      expect(await page.evaluate(() => localStorage.getItem('cliente-token'))).toBeFalsy();
      // Proves that the app has recovered: a visitor can fill a cart right away.
      await naFrente(page).getByRole('button', { name: 'Adicionar', exact: true }).first().click();
      await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
    });
  }
});

test.describe('after a logout', () => {
  test("the shop's pages are shown, without the customer's offers", async ({ page }) => {
    const produto = naFrente(page).getByRole('article').first();
    const exclusivas = naFrente(page).getByRole('heading', { name: 'Ofertas exclusivas' });
    await comToken(page, tokenDoCliente(ANA));
    await page.goto('/loja');
    // Shows that the customer does get these offers. Without this, their absence after the logout
    // would prove nothing.
    await expect(exclusivas).toBeVisible();
    await sair(page);

    // Pages stay in the outlet while others lie above them. One page left means that those opened
    // by the customer are gone, along with their data.
    await expect(page.locator('ion-router-outlet > .ion-page')).toHaveCount(1);
    await expect(produto).toBeVisible();
    // Comes after the product is visible, so the offers are not merely missing because the shop is
    // still loading.
    await expect(exclusivas).toBeHidden();
    await aba(page, 'Menu');
    await expect(naFrente(page).getByRole('button', { name: 'Sorteio de Verão' })).toBeVisible();
    await naFrente(page).getByRole('button', { name: 'Coleções' }).click();
    await expect(page).toHaveURL('/colecoes');
    await expect(produto).toBeVisible();
  });

  test('the next customer finds an empty login form, and the shop after the login', async ({ page, loja }) => {
    const pagina = naFrente(page);
    const campos = pagina.getByRole('textbox');
    const entrar = async (usuario: string) => {
      await campos.first().fill(usuario);
      await campos.last().fill('segredo1');
      await campos.last().press('Enter');
    };
    const biometria = page.getByRole('dialog', { name: 'Login com biometria' });
    // Playwright calls this handler whenever the dialog is in the way of an action or a check, so
    // both logins can go on without answering it themselves.
    await page.addLocatorHandler(biometria, () => biometria.getByRole('button', { name: 'Não' }).click());

    await page.goto('/favoritos');
    await entrar('ana@mercado-demo.example');
    await expect(page).toHaveURL('/favoritos');
    await expect(pagina.getByRole('article').first()).toBeVisible();
    await sair(page);

    // From here on the favourites are empty. If the first customer's products were still kept in
    // the app, the message at the end would not appear.
    loja.ligar({ responder: { '/produtos/favoritos': { data: [] } } });
    await noMenu(page, 'Já tenho uma conta');
    // `all()` does not wait, so the two fields must be there first. Otherwise the loop could run
    // over nothing and pass.
    await expect(campos).toHaveCount(2);
    for (const campo of await campos.all()) await expect(campo).toHaveValue('');
    await entrar('fabio@mercado-demo.example');
    // The first login returned to the favourites that had been asked for. That destination must
    // not be used again for the next customer.
    await expect(page).toHaveURL('/loja');
    await noMenu(page, 'Favoritos');
    await expect(pagina.getByText('Você ainda não favoritou nenhum produto.')).toBeVisible();
  });
});

test('a step back skips the pages of a login by mobile number', async ({ page }) => {
  const pagina = naFrente(page);
  await page.goto('/loja');
  await expect(pagina.getByRole('article').first()).toBeVisible();
  await ir(page, '/favoritos');
  await pagina.getByRole('button', { name: 'Número de Celular' }).click();
  await expect(pagina.getByRole('heading', { name: 'Entrar com Número de Celular' })).toBeVisible();
  // Lets the change of pages come to rest before typing, since the field "Número de Celular"
  // shares its name with the button just pressed.
  await parado(page.locator('ion-router-outlet'));
  await pagina.getByLabel('CPF').fill('52998224725');
  await pagina.getByLabel('Número de Celular').fill('11987651001');
  await pagina.getByRole('button', { name: 'Confirmar' }).click();
  await pagina.getByLabel('Dígito 1').click();
  // Only the first digit's field is clicked. The six digits are typed in one go, so the focus has
  // to move on by itself.
  await page.keyboard.type('123456');
  await pagina.getByRole('button', { name: 'Validar' }).click();
  await expect(page).toHaveURL('/favoritos');
  await expect(pagina.getByRole('article').first()).toBeVisible();
  // A single step must reach the shop. Any page of the login left in the history would appear here
  // instead.
  await page.goBack();
  await expect(page).toHaveURL('/loja');
});

test("the browser's back button opens the previous step of the sign-up", async ({ page }) => {
  const pagina = naFrente(page);
  const numero = pagina.getByRole('textbox', { name: 'NÚMERO' });
  const tipo = pagina.getByText('Selecione o tipo de perfil');
  const avancar = pagina.getByRole('button', { name: 'Avançar' });
  await page.goto('/menu');
  await expect(pagina.getByRole('button', { name: 'Coleções' })).toBeVisible();
  // Opens the sign-up through an app event instead of `goto`, so the running app with its history
  // is kept.
  await avisar(page, 'appUrlOpen', { url: 'https://mercado-demo.example/cadastrar' });
  await pagina.getByRole('textbox', { name: 'CEP' }).fill('01001000');
  await numero.fill('12');
  await pagina.getByRole('textbox', { name: 'APELIDO' }).fill('Casa');
  await avancar.click();
  await expect(tipo).toBeVisible();
  // Both steps share one address, so going back must change the step and not leave the sign-up.
  // The 12 typed before must still be there, and "Avançar" must work again without filling in
  // anything.
  await page.goBack();
  await expect(numero).toHaveValue('12');
  await expect(page).toHaveURL('/cadastrar');
  await avancar.click();
  await expect(tipo).toBeVisible();
});
