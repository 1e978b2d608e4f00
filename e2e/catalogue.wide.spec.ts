/*
 * Checks listings with numbered pages, where the address holds the page, the filters and the
 * order. Tests record the query part of list requests and compare it with what was chosen, so that
 * both a wrong and a repeated request are noticed. A new filter or order begins at page 1, and a
 * return from a product shows the same list without a request. The last group filters in a narrow
 * window, where the choices are made on a filter page or in a dialog and are confirmed with
 * Aplicar.
 */
import { expect, type Page, test } from './test.ts';

const pagina = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)');
const nomes = (page: Page) => pagina(page).locator('article .descricao a').allTextContents();
/**
 * Has no g flag, so test keeps no position between calls and the constant can be shared.
 */
const LISTA = /(\/termo\/[^/]+|\/produtos|\/produtos\/ativos|\/em-oferta)\?page=/;

const ouvir = (page: Page) => {
  const listas: string[] = [];
  page.on('request', (request) => {
    // Records the query alone: a request ending in /em-oferta?page=3 is kept as page=3. Decoding
    // turns %20 into a space, as in marca=Serra Verde.
    if (LISTA.test(request.url())) listas.push(decodeURIComponent(request.url().split('?')[1] ?? ''));
  });
  return listas;
};

// Each row has a name for the title, the start address and the one request expected for it. The
// addresses carry a page above 1, so that falling back to the first page would fail the test.
for (const [de, endereco, pedido] of [
  ['a search', '/busca?termo=arroz&departamento=0&page=2', 'page=2&departamento=0'],
  ['the offers', '/ofertas?page=3', 'page=3'],
  ['a department', '/departamentos/bebidas?page=2', 'page=2&secoes=/bebidas&orderby=produto.descricao:asc'],
] as const) {
  test(`${de}: one page is loaded, and not loaded again after a visit to a product`, async ({ page }) => {
    const listas = ouvir(page);
    await page.goto(endereco);
    await expect(pagina(page).locator('article').first()).toBeVisible();
    const antes = await nomes(page);
    expect(listas).toEqual([pedido]);
    await pagina(page).locator('article .descricao a').first().click();
    await expect(page).toHaveURL(/\/produto\//);
    await expect(pagina(page).locator('qor-produto')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(endereco);
    // Polled, because the cards may be drawn after the address has changed. The unchanged record
    // then shows that the list was kept and not loaded again.
    await expect.poll(() => nomes(page)).toEqual(antes);
    expect(listas).toEqual([pedido]);

    await pagina(page).getByRole('button', { name: 'Página 1', exact: true }).click();
    await expect.poll(() => listas.at(-1)).toContain('page=1');
    // Unlike a visit to a product, a change of page within the listing loads the list again on the
    // way back, so the first request appears once more as the last one.
    await page.goBack();
    await expect(page).toHaveURL(endereco);
    await expect.poll(() => listas.at(-1)).toBe(pedido);
  });
}

test('a link to a search sets term, brand and order, and each further choice is a step in the history', async ({
  page,
}) => {
  const listas = ouvir(page);
  const endereco = '/busca?termo=arroz&marca=Serra%20Verde&orderby=produto.preco:asc';
  await page.goto('/ofertas');
  await page.goto(endereco);
  // The app completes the address with the page. This must not add a step to the history, or the
  // last goBack below would not reach the offers.
  await expect(page).toHaveURL(`${endereco}&page=1`);
  await expect(pagina(page).getByText('Ordenar por Menor Preço')).toBeVisible();
  await expect(pagina(page).locator('article')).toHaveCount(12);

  await pagina(page).getByText('Ordenar por').click();
  await pagina(page).getByRole('button', { name: 'Z - A' }).click();
  await expect(page).toHaveURL(/orderby=produto\.descricao:desc&page=1/);
  await pagina(page).getByText('Bom Prato').click();
  // Both sequences of the two brands are accepted, as the sequence does not matter for the result.
  await expect.poll(() => listas.at(-1)).toMatch(/marca=Serra Verde,Bom Prato|marca=Bom Prato,Serra Verde/);
  expect(listas.at(-1)).toContain('orderby=produto.descricao:desc');

  // After the reload the address has to restore both brands: 12 products of each make 24.
  await page.reload();
  await expect(pagina(page).getByText('24 Produtos')).toBeVisible();
  // The steps back undo the second brand, then the order, and then leave the search.
  await page.goBack();
  await expect(pagina(page).getByText('12 Produtos')).toBeVisible();
  await page.goBack();
  await expect(pagina(page).getByText('Ordenar por Menor Preço')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/ofertas');
});

test('a brand checked just before a product is opened still filters after the return', async ({ page }) => {
  await page.goto('/busca?termo=arroz');
  await pagina(page).getByText('Bom Prato (12)').click();
  await pagina(page).locator('article .descricao a').first().click();
  // Gives a late effect of the brand's choice time to replace the product page before the address
  // is checked.
  await page.waitForTimeout(900);
  await expect(page).toHaveURL(/\/produto\//);
  await page.goBack();
  // The brand was chosen just before leaving, yet it must have reached the history entry of the
  // search.
  await expect(page).toHaveURL(/marca=Bom%20Prato/);
  await expect(pagina(page).getByText('12 Produtos')).toBeVisible();
});

test('a filter chosen on page 3 begins at page 1, and page 3 can be opened again', async ({ page }) => {
  const listas = ouvir(page);
  await page.goto('/ofertas?page=3');
  await pagina(page).getByText('Com desconto').click();
  await expect(page).toHaveURL('/ofertas');
  await expect.poll(() => listas.at(-1)).toBe('page=1&tipo=1');
  await pagina(page).getByRole('button', { name: 'Página 3' }).click();
  await expect.poll(() => listas.at(-1)).toBe('page=3&tipo=1');
  // Page 3 without the filter, then pages 1 and 3 with it. A fourth request would mean that the
  // filter was first applied to the old page.
  expect(listas).toHaveLength(3);
});

test('a brand checked in a department keeps the order, and begins at page 1', async ({ page }) => {
  const listas = ouvir(page);
  await page.goto('/departamentos/bebidas?page=2');
  await pagina(page).getByRole('button', { name: 'Página 3' }).click();
  await expect(page).toHaveURL('/departamentos/bebidas?page=3');
  await pagina(page).getByText('Ordenar por').click();
  await pagina(page).getByRole('button', { name: 'Maior Preço' }).click();
  await expect(page).toHaveURL('/departamentos/bebidas');
  await expect.poll(() => listas.at(-1)).toBe('page=1&secoes=/bebidas&orderby=produto.preco:desc');
  await pagina(page).getByText('Pomar (12)').click();
  await expect.poll(() => listas.at(-1)).toBe('page=1&secoes=/bebidas&marca=Pomar&orderby=produto.preco:desc');
  await expect(pagina(page).getByText('Ordenar por Maior Preço')).toBeVisible();
  await expect(pagina(page).locator('.chips')).toHaveText(/^\s*Pomar\s*Limpar Filtros\s*$/);
  // Pages 2 and 3, then the new order, then the brand: one request for each step.
  expect(listas).toHaveLength(4);

  await pagina(page).getByText('Sucos', { exact: true }).click();
  await expect(page).toHaveURL('/departamentos/bebidas/sucos');
  // A section starts with the order by description and without the brand. Neither choice is
  // carried over from the department.
  await expect.poll(() => listas.at(-1)).toBe('page=1&secoes=/bebidas/sucos&orderby=produto.descricao:asc');
  await page.goBack();
  await expect(pagina(page).getByText('Ordenar por Maior Preço')).toBeVisible();
  // The fifth request was the one for the section. Going back to the department adds none.
  expect(listas).toHaveLength(5);
});

test.describe('in a narrow window', () => {
  test.use({ viewport: { width: 390, height: 844 } });

  test('the filter page narrows the search that it was opened from', async ({ page }) => {
    const listas = ouvir(page);
    await page.goto('/busca');
    const busca = pagina(page).getByRole('searchbox');
    await busca.fill('arroz');
    await busca.press('Enter');
    await expect(page).toHaveURL('/busca?termo=arroz&departamento=0&page=1');
    await pagina(page).getByRole('button', { name: 'Página 2' }).click();
    await pagina(page)
      .getByRole('button', { name: /^Filtros/ })
      .click();
    await pagina(page).getByRole('checkbox', { name: 'Bom Prato' }).click();
    await pagina(page).getByRole('button', { name: 'Aplicar' }).click();
    // The search was at page 2. The filter sets it back to page 1, while term and department stay.
    await expect(page).toHaveURL('/busca?termo=arroz&departamento=0&marca=Bom%20Prato&page=1');
    await expect(pagina(page).locator('article')).toHaveCount(12);
    // Exactly one request comes from the use of the filter page, so returning from it does not
    // load the unfiltered list again.
    expect(listas).toEqual(['page=1&departamento=0', 'page=2&departamento=0', 'page=1&departamento=0&marca=Bom Prato']);
  });

  test('the filters of a department open in a dialog', async ({ page }) => {
    await page.goto('/departamentos/bebidas');
    await pagina(page)
      .getByRole('button', { name: /^Filtros/ })
      .click();
    // Wait until the filter dialog has stopped moving.
    await expect(async () => {
      // The title bar ends up at the top of the dialog and as wide as it. The two boxes are
      // measured one after the other, so they can differ while the dialog still moves, and toPass
      // then measures again.
      const caixa = await page.locator('qor-filtro').boundingBox();
      const titulo = await page.locator('qor-filtro .bar').boundingBox();
      expect([titulo?.y, titulo?.width]).toEqual([caixa?.y, caixa?.width]);
    }).toPass();
    await page.locator('qor-filtro').getByRole('checkbox', { name: 'Pomar' }).click();
    await page.locator('qor-filtro').getByRole('button', { name: 'Aplicar' }).click();
    await expect(page.locator('qor-filtro')).toHaveCount(0);
    await expect(pagina(page).locator('article')).toHaveCount(12);
  });
});
