/*
 * Walks through the phone app in a browser and checks where the ways back lead: the browser's own
 * step back, the cart button, and the buttons of the dialog that guards the payment. Tests that
 * buy something first prepare the demo store (`encherCarrinho`, `abrirCompra`), then log in with
 * `entrar`, and only then open pages. The URL checks between the steps also serve as waits, so
 * that a step back doesn't begin while a navigation is still running.
 */
import { abrirCompra, cortar, encherCarrinho, entrar, expect, ir, naFrente, type Page, test } from './test.ts';

/**
 * `exact` is needed because Playwright otherwise also accepts longer names that contain this one.
 */
const aba = (page: Page, nome: string) => page.getByRole('button', { name: nome, exact: true });

test('the cart closes with its page, and its button leads back to the product that it was opened from', async ({
  page,
  loja,
}) => {
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/loja');
  await naFrente(page).getByRole('link', { name: 'Maçã Verde' }).first().click();
  await expect(page).toHaveURL(/\/produto\//);
  await aba(page, 'Carrinho').click();
  await naFrente(page).getByRole('link', { name: 'Pão Francês' }).first().click();
  await expect(page).toHaveURL(/\/pao-frances/);
  // The button is found by its accessible name, which stays "Carrinho" while its text changes from
  // the count "02" to nothing on the cart page.
  await expect(aba(page, 'Carrinho')).toHaveText('02');
  await aba(page, 'Carrinho').click();
  await expect(page).toHaveURL('/carrinho');
  await expect(aba(page, 'Carrinho')).toHaveText('');
  await aba(page, 'Carrinho').click();
  await expect(page).toHaveURL(/\/pao-frances/);
  // Closing the cart by its button must not remove it from the history: one step back shows it
  // again.
  await page.goBack();
  await expect(page).toHaveURL('/carrinho');
});

test('whoever stays at the payment keeps the pages that lie before it', async ({ page, loja }) => {
  abrirCompra(loja);
  await entrar(page);
  await page.goto('/ofertas');
  await page.goto('/menu');
  await naFrente(page).getByRole('button', { name: 'Coleções' }).click();
  await expect(page).toHaveURL('/colecoes');
  await aba(page, 'Carrinho').click();
  await page.getByRole('button', { name: 'Sim' }).click();
  await expect(naFrente(page)).toContainText('Total');

  // Playwright's `page` can't list the history, so the test asks Chromium through its DevTools
  // protocol.
  const historico = await page.context().newCDPSession(page);
  const caminho = async () => {
    const { entries, currentIndex } = await historico.send('Page.getNavigationHistory');
    // Leaves out the first entry and whatever lies ahead of the current one: with `currentIndex`
    // 4, `slice(1, 5)` keeps entries 1 to 4.
    return entries.slice(1, currentIndex + 1).map(({ url }) => new URL(url).pathname);
  };
  const antes = await caminho();
  expect(antes.slice(-3)).toEqual(['/menu', '/colecoes', '/pagamento']);
  // Staying must restore the whole history, so that the next step back meets the same question
  // again.
  for (let vez = 0; vez < 3; vez++) {
    await page.goBack();
    await page.getByRole('button', { name: 'Permanecer e fazer o pagamento' }).click();
    await expect(page.locator('qor-dialog')).toHaveCount(0);
    await expect(page).toHaveURL('/pagamento');
    expect(await caminho()).toEqual(antes);
  }
  await page.goBack();
  await page.getByRole('button', { name: 'Sim, desejo voltar!' }).click();
  await expect(page).toHaveURL('/resumo-compra');
});

test('the customer can stay at the payment though its code had to be loaded again', async ({ page, loja }) => {
  abrirCompra(loja);
  await entrar(page);
  await page.goto('/menu');
  await naFrente(page).getByRole('button', { name: 'Coleções' }).click();
  await expect(page).toHaveURL('/colecoes');
  await cortar(page, '**/pagamento.container*.js', 1);
  await aba(page, 'Carrinho').click();
  await page.getByRole('button', { name: 'Sim' }).click();
  await expect(naFrente(page)).toContainText('Total');
  await page.goBack();
  await page.getByRole('button', { name: 'Permanecer e fazer o pagamento' }).click();
  await expect(page.locator('qor-dialog')).toHaveCount(0);
  await expect(page).toHaveURL('/pagamento');
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Permanecer e fazer o pagamento' })).toBeVisible();
});

test('after more steps than the browser keeps, back still leads to the section and place that were left', async ({
  page,
}) => {
  await page.goto('/departamentos');
  await page.evaluate(() => {
    // Chromium keeps at most 50 entries per tab, so these copies push out the older ones. Passing
    // on `history.state` keeps each copy a valid entry for the same page.
    for (let passo = 0; passo < 50; passo++) history.pushState(history.state, '', location.href);
  });
  await naFrente(page).getByText('Bebidas').click();
  await naFrente(page).getByText('Sucos', { exact: true }).click();
  // A locator is resolved at each use, so the last check looks for the article in the page shown
  // then.
  const suco = naFrente(page).locator('article', { hasText: 'Suco de Maçã' }).first();
  await suco.scrollIntoViewIfNeeded();
  await aba(page, 'Menu').click();
  await expect(page).toHaveURL(/\/menu/);
  await naFrente(page).getByRole('button', { name: 'Coleções' }).click();
  await expect(page).toHaveURL('/colecoes');
  await page.goBack();
  await expect(page).toHaveURL(/\/menu/);
  await page.goBack();
  await expect(suco).toBeInViewport();
});

test("the browser's way back leads past the payment of a purchase that was given up", async ({ page, loja }) => {
  abrirCompra(loja);
  await entrar(page);
  await page.goto('/ofertas');
  await expect(naFrente(page).getByRole('article').first()).toBeVisible();
  await ir(page, '/pagamento');
  await expect(naFrente(page).getByRole('button', { name: 'Finalizar Compra' })).toBeVisible();
  await naFrente(page).getByRole('button', { name: 'Voltar', exact: true }).click();
  await page.getByRole('button', { name: 'Sim, desejo voltar!' }).click();
  await expect(page).toHaveURL('/resumo-compra');
  // A step may land on an entry other than /ofertas. Each repetition goes one further back, and
  // waits 2 s instead of the configured 60.
  await expect(async () => {
    await page.goBack();
    await expect(page).toHaveURL('/ofertas', { timeout: 2000 });
  }).toPass();
});
