/*
 * Checks how the app recovers when code, the connection or the store itself is not available.
 * Tests block requests with cortar, whose result lifts the block again, or switch the simulated
 * store to maintenance, and then look at the address and the page in front. A block has to be in
 * place before the step that asks for the code. Where recovery loads the document again, the wait
 * for that event starts together with the action, since the event could otherwise be missed.
 * Dialogs are covered too: history steps close them, and their code can fail like that of a page.
 */
import { abrirCompra, ANA, avisar, cortar, encherCarrinho, entrar, expect, naFrente, type Page, test } from './test.ts';

const menu = (page: Page, nome: string) => naFrente(page).getByRole('button', { name: nome }).click();
/**
 * Returns as soon as the new document begins to arrive, without waiting for its load event. What
 * the page shows is left to the checks that follow.
 */
const recarregar = (page: Page) => page.reload({ waitUntil: 'commit' });
const algoDeuErrado = (page: Page) => page.getByRole('heading', { name: 'Algo deu errado' });

test.describe("a page's code that fails to load once", () => {
  // The count of 1 limits the block to the first request, so the app's own second attempt gets the
  // code.
  const umaVez = (page: Page, nome: string) => cortar(page, `**/${nome}.container*.js`, 1);

  test('is loaded again for the first page', async ({ page }) => {
    await umaVez(page, 'colecoes');
    await page.goto('/colecoes');
    await expect(naFrente(page).getByRole('article').first()).toBeVisible();
    await expect(page).toHaveURL('/colecoes');
  });

  test('is loaded again for the next page, and a step back leads to the previous page', async ({ page }) => {
    await umaVez(page, 'colecoes');
    await page.goto('/menu');
    await menu(page, 'Coleções');
    await expect(naFrente(page).getByRole('article').first()).toBeVisible();
    await expect(page).toHaveURL('/colecoes');
    // The failed attempt must not leave an extra entry in the history: one step back reaches the
    // menu, and one step forward the collections.
    await page.goBack();
    await expect(page).toHaveURL('/menu');
    await page.goForward();
    await expect(page).toHaveURL('/colecoes');
  });

  test('is loaded again only after the store has saved all changes of the cart', async ({ page, loja }) => {
    encherCarrinho(loja);
    await entrar(page);
    // Blocked without a count, so the press on Finalizar Compra cannot open the next page and
    // leads to the reload awaited below.
    await cortar(page, '**/resumo-compra.container*.js');
    await page.goto('/carrinho');
    const pagina = naFrente(page);
    const mais = pagina.getByRole('button', { name: 'Aumentar quantidade' }).first();
    await expect(mais).toBeEnabled();
    // The delay keeps the first change of quantity unsaved while the second press and the press on
    // Finalizar Compra follow.
    loja.ligar({ valor_minimo: 5, demorar: { atualizar_item: 1500 } });
    // Registered before the press, as a request sent earlier than the wait would be missed.
    const primeira = page.waitForRequest('**/atualizar_item/**');
    await mais.click();
    await primeira;
    await mais.click();
    await pagina.getByRole('button', { name: /Finalizar Compra/ }).click();
    await page.waitForEvent('load');
    // Both presses must have reached the store by the time the page has loaded again. A reload
    // during the first save would have lost the second press.
    expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)).toMatchObject({ linhas: [{ quantidade: 4 }] });
  });

  test('leaves the current page alone if the code was only preloaded', async ({ page, loja }) => {
    abrirCompra(loja);
    await entrar(page);
    await umaVez(page, 'pagamento');
    // The test does not control when the app preloads code, hence no time limit of its own for
    // this wait. It is registered before goto, so that an early failure is noticed too.
    const falhou = page.waitForEvent('requestfailed', {
      predicate: (pedido) => pedido.url().includes('pagamento.container'),
      timeout: 0,
    });
    await page.goto('/loja');
    await falhou;
    // The preload has used up the single block, so this visit can load the code and must open the
    // payment normally.
    await page.getByRole('button', { name: 'Carrinho', exact: true }).click();
    await page.getByRole('button', { name: 'Sim' }).click();
    await expect(page).toHaveURL('/pagamento');
    await expect(naFrente(page)).toContainText('Total');
  });
});

test('a page whose code cannot be loaded shows an error, and opens after a later reload', async ({ page }) => {
  const religar = await cortar(page, '**/colecoes.container*.js');
  await page.goto('/colecoes');
  await expect(algoDeuErrado(page)).toBeVisible();
  // The message is still shown from the first attempt: wait until the reloaded page has requested its code again.
  const tentada = page.waitForRequest('**/colecoes.container*.js');
  await recarregar(page);
  await tentada;
  await expect(algoDeuErrado(page)).toBeVisible();

  religar();
  await recarregar(page);
  await expect(page).toHaveURL('/colecoes');
  await expect(naFrente(page).getByRole('article').first()).toBeVisible();
});

test('a page whose code comes late has a button that tries again', async ({ page }) => {
  const religar = await cortar(page, '**/colecoes.container*.js');
  await page.goto('/colecoes');
  const tentar = page.getByRole('button', { name: 'Tentar novamente' });
  await expect(tentar).toBeVisible();
  // The block is still in place, so the press loads the document again but ends at the same
  // button.
  await Promise.all([page.waitForEvent('domcontentloaded'), tentar.click()]);
  await expect(tentar).toBeVisible();
  religar();
  // When the customer returns to the app, the app loads the page again without a press. Until then, the app tries once by
  // itself, and ignores the return during this attempt: return again.
  await expect(async () => {
    await avisar(page, 'resume');
    await expect(naFrente(page).getByRole('article').first()).toBeVisible({ timeout: 10_000 });
  }).toPass();
  await expect(page).toHaveURL('/colecoes');
});

test('without a connection the current page stays open, with a message', async ({ page }) => {
  await page.goto('/menu');
  await expect(naFrente(page).getByRole('button', { name: 'Coleções' })).toBeVisible();
  // Blocked after the menu has been drawn, because the pattern also covers the app's own document
  // and files.
  const religar = await cortar(page, 'http://localhost/**');
  await menu(page, 'Coleções');
  await expect(page.getByText('Erro de conexão à Internet. Favor tentar novamente.')).toBeVisible();
  await expect(page).toHaveURL('/menu');
  religar();
  await menu(page, 'Coleções');
  await expect(naFrente(page).getByRole('article').first()).toBeVisible();
});

test.describe('a store whose maintenance is over', () => {
  const fechada = (page: Page) => page.getByRole('heading', { name: 'Estamos arrumando as prateleiras.' });
  // Each way has its name for the title, the action, and the address where it ends. The link leads
  // to its own target, the other two to the page that was opened at first.
  const caminhos: [nome: string, como: (page: Page) => Promise<unknown>, chegada: string][] = [
    ['when the customer returns to the app', (page) => avisar(page, 'resume'), '/colecoes'],
    ['after a reload', recarregar, '/colecoes'],
    ['for a link', (page) => avisar(page, 'appUrlOpen', { url: 'mercadodemo://ofertas' }), '/ofertas'],
  ];
  for (const [nome, como, chegada] of caminhos) {
    test(`opens ${nome}`, async ({ page, loja }) => {
      loja.ligar({ em_manutencao: true });
      await page.goto('/colecoes');
      await expect(fechada(page)).toBeVisible();
      // While the store is still closed, the action loads the app again and must arrive at the
      // same notice. Only the repetition below, after the maintenance, may open a page.
      await Promise.all([page.waitForEvent('domcontentloaded'), como(page)]);
      await expect(fechada(page)).toBeVisible();

      loja.ligar({ em_manutencao: false });
      await como(page);
      await expect(page).toHaveURL(chegada);
      await expect(naFrente(page).getByRole('article').first()).toBeVisible();
    });
  }

  test.describe('', () => {
    // Names the refusal that the test below causes on purpose.
    test.use({ recusasEsperadas: ['/auth/loja/login'] });
    test('opens also after a start that had failed', async ({ page, loja }) => {
      loja.ligar({ falhar: { '/auth/loja/login': 500 } });
      await page.goto('/colecoes');
      await expect(page).toHaveURL('/manutencao');
      // Takes back the failure before the link arrives, so that the new start can log in.
      loja.ligar({ falhar: {} });
      await avisar(page, 'appUrlOpen', { url: 'mercadodemo://ofertas' });
      await expect(naFrente(page).getByRole('article').first()).toBeVisible();
      await expect(page).toHaveURL('/ofertas');
    });
  });
});

test.describe("the browser's back button", () => {
  const janelas = (page: Page) => page.locator('qor-modal.show');

  test('closes open dialogs', async ({ page }) => {
    await entrar(page);
    await page.goto('/menu');
    await menu(page, 'Favoritos');
    await naFrente(page).getByRole('button', { name: 'Adicionar à lista' }).first().click();
    await expect(janelas(page)).toHaveCount(1);
    // One step back closes the dialog and also leaves the page, so the open dialog does not take
    // up a step of its own.
    await page.goBack();
    await expect(page).toHaveURL('/menu');
    await expect(janelas(page)).toHaveCount(0);

    await menu(page, 'Deslogar');
    await expect(janelas(page)).toHaveCount(1);
    // A step forward has to close a dialog just as a step back does.
    await page.goForward();
    await expect(page).toHaveURL('/favoritos');
    await expect(janelas(page)).toHaveCount(0);
  });

  test('does not close a message that the app shows when it goes back itself', async ({ page }) => {
    // The link below leads to a product that the store does not know. The app then returns to the
    // collections by itself and shows a message, which this step back must not close.
    await page.route('**/produtos/999999/**', (route) => route.fulfill({ status: 404, json: {} }));
    await page.goto('/menu');
    await menu(page, 'Coleções');
    await expect(page).toHaveURL('/colecoes');
    await avisar(page, 'appUrlOpen', { url: 'mercadodemo://produto/999999/nada' });
    await expect(page).toHaveURL('/colecoes');
    await expect(page.getByRole('dialog', { name: 'Produto Indisponível' })).toBeVisible();
  });
});

test('a dialog whose code cannot be loaded shows an error, and is loaded again with the next press', async ({
  page,
}) => {
  // Made before the page is opened. It is looked up at each press, and so also finds the button of
  // the document that was loaded again.
  const adicionar = naFrente(page).getByRole('button', { name: 'Adicionar à lista' }).first();
  await entrar(page);
  const religar = await cortar(page, '**/add-to-list.container*.js');
  await page.goto('/favoritos');
  await adicionar.click();
  await expect(page.getByText('Erro de conexão à Internet. Favor tentar novamente.')).toBeVisible();
  // The second press loads the document again while the code is still blocked. The block is lifted
  // afterwards, so that the third press can open the dialog.
  await Promise.all([page.waitForEvent('domcontentloaded'), adicionar.click()]);
  religar();
  await adicionar.click();
  await expect(page.locator('qor-modal.show')).toContainText('Adicionar');
  await expect(page).toHaveURL('/favoritos');
});
