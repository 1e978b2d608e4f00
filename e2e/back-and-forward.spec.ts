/*
 * Checks where the browser's back and forward, and the app's own buttons, lead, and whether a page
 * comes back with its section and scroll position. Tests that need a cart or an open purchase
 * prepare it in `loja` before they log in. Pages that were left can stay in the document, so
 * lookups of page content mostly go through `naFrente(page)`. Locators search anew at each use,
 * which lets one constant serve before and after a navigation.
 */
import { abrirCompra, cortar, encherCarrinho, entrar, expect, ir, naFrente, type Page, test } from './test.ts';

/**
 * Finds a button by its accessible name, which can differ from its text: the cart's button is
 * still "Carrinho" while it shows "02".
 */
const aba = (page: Page, nome: string) => page.getByRole('button', { name: nome, exact: true });

test('a department keeps its section and scroll position while the search is open', async ({ page }) => {
  await page.goto('/busca');
  await naFrente(page).getByText('Bebidas').click();
  await naFrente(page).getByText('Sucos', { exact: true }).click();
  const sucos = naFrente(page).locator('article', { hasText: 'Suco de Maçã' });
  await sucos.first().scrollIntoViewIfNeeded();
  // Makes sure that the juice was in view before the page is left; otherwise the checks after the
  // return would prove little.
  await expect(sucos.first()).toBeInViewport();

  // The second round starts from a page that was itself restored, so a position that survives only
  // one return is noticed.
  for (let vez = 0; vez < 2; vez++) {
    await naFrente(page).getByRole('button', { name: 'Buscar' }).click();
    await expect(page).toHaveURL('/busca');
    await expect(naFrente(page).getByText('Navegue por departamentos')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('/departamentos/bebidas');
    await expect(sucos.first()).toBeInViewport();
  }
  // A single step back from the department reaches the search. So neither the choice of "Sucos"
  // nor the two visits to the search left an extra step behind.
  await page.goBack();
  await expect(naFrente(page).getByText('Navegue por departamentos')).toBeVisible();
});

test('earlier pages stay in the document when the customer goes forward', async ({ page }) => {
  await entrar(page);
  await page.goto('/minhas-listas');
  await naFrente(page).getByText('Compras do mês').click();
  await naFrente(page).getByRole('button', { name: 'Ver itens' }).click();
  const produtos = naFrente(page).locator('qor-minha-lista-itens article');
  await expect(produtos).toHaveCount(20);
  await page.goBack();
  await expect(naFrente(page).getByText('Comprar Lista')).toBeVisible();
  // An element handle stays bound to this one node. A locator would also find a new copy of the
  // page, and so couldn't tell whether the old one was kept.
  const lista = await page.locator('qor-minha-lista-detalhes-container').elementHandle();
  await page.goForward();
  await expect(produtos).toHaveCount(20);
  await page.goBack();
  await expect(naFrente(page).getByText('Comprar Lista')).toBeVisible();
  // `isConnected` is false if the page was removed and built again. If no element was found, the
  // result is undefined and the test fails as well.
  expect(await lista?.evaluate((pagina) => pagina.isConnected)).toBe(true);
});

test('a double tap on a button of the filter goes back one step, and presses nothing on the page there', async ({
  page,
}) => {
  // Puts a page before the department, so that one step back too many changes the address.
  await page.goto('/ofertas');
  for (const botao of ['Aplicar', 'Fechar']) {
    await page.goto('/departamentos/bebidas');
    await naFrente(page).getByText('Filtros').click();
    await expect(page).toHaveURL('/filtro');
    // The second click lands on the same spot, where the department may already be in front with a
    // product under the pointer.
    await naFrente(page).getByRole('button', { name: botao }).dblclick();
    await expect(page).toHaveURL('/departamentos/bebidas');
    await expect(naFrente(page).locator('article').first()).toBeVisible();
    // The address is checked again once products are visible, because the first check can pass
    // before the second click has taken effect.
    await expect(page).toHaveURL('/departamentos/bebidas');
  }
});

test("back and forward restore a department's section and scroll position", async ({ page }) => {
  await page.goto('/departamentos');
  await naFrente(page).getByText('Bebidas').click();
  await naFrente(page).getByText('Sucos', { exact: true }).click();
  const suco = naFrente(page).locator('article', { hasText: 'Suco de Maçã' }).first();
  await suco.scrollIntoViewIfNeeded();
  // One step leads out of the department, though a section was chosen in it: the section is part
  // of the page's state, not a step of its own.
  await page.goBack();
  await expect(page).toHaveURL('/departamentos');
  await page.goForward();
  await expect(suco).toBeInViewport();
  // Leaves the department a second way, by a new page instead of a step back, and expects the same
  // position on return.
  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await expect(page).toHaveURL(/\/menu/);
  await page.goBack();
  await expect(suco).toBeInViewport();
});

test('back from a product, the shop has its old scroll position', async ({ page }) => {
  await page.goto('/loja');
  const produto = naFrente(page).getByRole('link', { name: 'Maçã Verde' }).first();
  await produto.scrollIntoViewIfNeeded();
  await produto.click();
  await expect(page).toHaveURL(/\/produto\//);
  await page.goBack();
  await expect(page).toHaveURL('/loja');
  // This check doesn't scroll by itself, so it passes only if the shop has restored its position.
  await expect(produto).toBeInViewport();
});

test('a step back skips the login page', async ({ page }) => {
  await page.goto('/ofertas');
  await page.goto('/minhas-listas');
  await expect(page).toHaveURL('/login?redirectTo=%2Fminhas-listas');
  // The way back must not contain "/minhas-listas", which would send the visitor to the login
  // again.
  await page.goBack();
  await expect(page).toHaveURL('/ofertas');
});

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
  // The button's text tells its two states apart: "02" on the product's page, empty while the cart
  // is open. In the second state, a click closes the cart.
  await expect(aba(page, 'Carrinho')).toHaveText('02');
  await aba(page, 'Carrinho').click();
  await expect(page).toHaveURL('/carrinho');
  await expect(aba(page, 'Carrinho')).toHaveText('');
  await aba(page, 'Carrinho').click();
  await expect(page).toHaveURL(/\/pao-frances/);
  // The customer came by shop, product, cart and "/pao-frances", so the step before this product
  // is the cart again.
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

  // A page's own `history` reveals only the number of entries, not their addresses. The DevTools
  // protocol lists them, but it works only in Chromium.
  const historico = await page.context().newCDPSession(page);
  const caminho = async () => {
    const { entries, currentIndex } = await historico.send('Page.getNavigationHistory');
    // Drops the tab's first entry and those ahead of the current page: with `currentIndex` 5,
    // entries 1 to 5 remain.
    return entries.slice(1, currentIndex + 1).map(({ url }) => new URL(url).pathname);
  };
  const antes = await caminho();
  expect(antes.slice(-3)).toEqual(['/menu', '/colecoes', '/pagamento']);
  // Each round must leave the list exactly as it was. An entry lost or added by staying would show
  // at once, or add up over the rounds.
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
  // This must come before the click on the cart's button, which is the step that needs the
  // payment's script.
  await cortar(page, '**/pagamento.container*.js', 1);
  await aba(page, 'Carrinho').click();
  await page.getByRole('button', { name: 'Sim' }).click();
  await expect(naFrente(page)).toContainText('Total');
  await page.goBack();
  await page.getByRole('button', { name: 'Permanecer e fazer o pagamento' }).click();
  await expect(page.locator('qor-dialog')).toHaveCount(0);
  await expect(page).toHaveURL('/pagamento');
  // Staying once must not switch the question off: the next step back has to ask again.
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Permanecer e fazer o pagamento' })).toBeVisible();
});

test('after more steps than the browser keeps, back still leads to the section and place that were left', async ({
  page,
}) => {
  await page.goto('/departamentos');
  // Chromium keeps at most 50 entries per tab. These 50 fill the list, so each later step pushes
  // out the oldest and `history.length` no longer grows. Passing on `history.state` leaves the
  // current state as the app set it.
  await page.evaluate(() => {
    for (let passo = 0; passo < 50; passo++) history.pushState(history.state, '', location.href);
  });
  await naFrente(page).getByText('Bebidas').click();
  await naFrente(page).getByText('Sucos', { exact: true }).click();
  const suco = naFrente(page).locator('article', { hasText: 'Suco de Maçã' }).first();
  await suco.scrollIntoViewIfNeeded();
  await aba(page, 'Menu').click();
  await expect(page).toHaveURL(/\/menu/);
  await naFrente(page).getByRole('button', { name: 'Coleções' }).click();
  await expect(page).toHaveURL('/colecoes');
  await page.goBack();
  await expect(page).toHaveURL(/\/menu/);
  // Two steps back undo the two pages opened since the department, which must then show the
  // section and the place that were left.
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
  // Here the page's own button asks the question, not the browser's step back as in the tests
  // above.
  await naFrente(page).getByRole('button', { name: 'Voltar', exact: true }).click();
  await page.getByRole('button', { name: 'Sim, desejo voltar!' }).click();
  await expect(page).toHaveURL('/resumo-compra');
  // The number of steps back to the offers isn't fixed, so the block repeats: each failed attempt
  // goes back one step more, after waiting two seconds for the address.
  await expect(async () => {
    await page.goBack();
    await expect(page).toHaveURL('/ofertas', { timeout: 2000 });
  }).toPass();
});
