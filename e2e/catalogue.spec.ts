/*
 * Checks that listings survive a visit to another page: products, order and filters come back
 * without new requests. Tests begin to record list requests before they open a page, then compare
 * the growing record with the expected addresses, and the products by their names. Locators start
 * from the page that is not hidden, because earlier pages stay in the document behind it. Further
 * products are loaded by scrolling, and a second page that fails is requested once per scroll to
 * the end.
 */
import { expect, type Page, test } from './test.ts';

const pagina = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)');
const titulo = (page: Page, nome: string) => pagina(page).getByRole('heading', { name: nome, level: 1 });
const pilula = (page: Page, nome: string | RegExp) => pagina(page).getByRole('button', { name: nome });
/** Waits until all product cards are drawn. */
const nomes = async (page: Page) => {
  await expect(pagina(page).locator('.coming')).toHaveCount(0);
  // allTextContents does not wait by itself, hence the check before it.
  return pagina(page).locator('article .descricao a').allTextContents();
};

/** Collects the requests for lists of products. */
const ouvir = (page: Page) => {
  // The caller holds this same array while the listener goes on adding to it. Call this before
  // goto, or the first requests are missed.
  const listas: string[] = [];
  page.on('request', (request) => {
    // Keeps what follows centro_distribuicao and its number, without a leading loja/. For example,
    // centro_distribuicao/1/loja/colecoes/301/produtos?page=1 becomes
    // colecoes/301/produtos?page=1. The address is decoded first, so that expectations can be
    // written with plain colons and slashes.
    const lista =
      /centro_distribuicao\/\d+\/(?:loja\/)?(.*(?:produtos(?:\/ativos)?|termo\/[^/]+|em-oferta)\?page=.*)/.exec(
        decodeURIComponent(request.url()),
      );
    if (lista?.[1]) listas.push(lista[1]);
  });
  return listas;
};

/**
 * Scrolls until there are more cards than at the start. Each attempt looks up the last card again,
 * and the wheel adds a movement for the case that this card is already in view, where
 * scrollIntoViewIfNeeded does nothing.
 */
const ateOFim = async (page: Page) => {
  const cartoes = pagina(page).locator('article');
  const antes = await cartoes.count();
  await expect(async () => {
    await cartoes.last().scrollIntoViewIfNeeded();
    await page.mouse.wheel(0, 400);
    expect(await cartoes.count()).toBeGreaterThan(antes);
  }).toPass({ intervals: [100] });
};

test('a filtered search is restored by a step back, and loads further pages', async ({ page }) => {
  const listas = ouvir(page);
  await page.goto('/busca');
  const busca = pagina(page).getByRole('searchbox');
  await busca.fill('arroz');
  await busca.press('Enter');
  await pilula(page, 'Menor Preço').click();
  await pilula(page, /^Filtros/).click();
  await pagina(page).getByText('Mercearia').click();
  await pagina(page).getByRole('button', { name: 'Aplicar' }).click();
  const arroz = 'buscas/produtos/termo/arroz?page=';
  const pedidos = [
    `${arroz}1&departamento=0`,
    `${arroz}1&departamento=0&orderby=produto.preco:asc`,
    `${arroz}1&departamento=50&orderby=produto.preco:asc`,
  ];
  // The order and the department cause one request each, and the order stays in the later address.
  // Exact equality also rules out doubled requests.
  await expect.poll(() => listas).toEqual(pedidos);
  await expect(pagina(page).locator('article')).toHaveCount(20);
  const antes = await nomes(page);
  const area = pagina(page).locator('.qor-page-content');
  await area.evaluate((element) => element.scrollTo(0, 600));

  // A link near the top would make Playwright scroll back up before the click, and the position
  // checked below would be lost.
  await pagina(page).getByRole('link', { name: 'Sem glúten' }).nth(6).click();
  await expect(titulo(page, 'Sem glúten')).toBeVisible();
  await page.goBack();
  await expect.poll(() => nomes(page)).toEqual(antes);
  await expect(pilula(page, /Filtros\s*1/)).toBeAttached();
  // Not compared with exactly 600, since the click on the link may itself have moved the area.
  expect(await area.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(300);
  expect(listas.filter((lista) => lista.includes('arroz'))).toEqual(pedidos);

  // The restored list must still know its choices: the next request asks for page 2 with the same
  // department and order.
  await ateOFim(page);
  expect(listas).toContain(`${arroz}2&departamento=50&orderby=produto.preco:asc`);
});

test('each open collection keeps its own products and order', async ({ page }) => {
  const listas = ouvir(page);
  await page.goto('/colecoes/301/produtos-veganos');
  await expect(titulo(page, 'Vegano')).toBeVisible();
  await pilula(page, 'Maior Preço').click();
  await expect.poll(() => listas.at(-1)).toBe('colecoes/301/produtos?page=1&departamento=0&orderby=produto.preco:desc');
  await expect(pagina(page).locator('article')).toHaveCount(20);
  await ateOFim(page);
  // Taken after more products were loaded, so the return has to bring back more than the first 20.
  const antes = await nomes(page);

  await pilula(page, 'Buscar').click();
  const busca = pagina(page).getByRole('searchbox');
  await busca.fill('arroz');
  await busca.press('Enter');
  await pagina(page).getByRole('link', { name: 'Sem glúten' }).first().click();
  await expect(titulo(page, 'Sem glúten')).toBeVisible();
  await expect.poll(() => listas.at(-1)).toBe('colecoes/302/produtos?page=1&orderby=produto.descricao:asc');
  const pedidos = listas.length;
  // The first step returns to the search, the second to the first collection. Neither may request
  // a list again.
  await page.goBack();
  await page.goBack();
  await expect(titulo(page, 'Vegano')).toBeVisible();
  await expect.poll(() => nomes(page)).toEqual(antes);
  expect(listas).toHaveLength(pedidos);
});

test("a press on a product's picture beside its labels opens the product", async ({ page }) => {
  await page.goto('/colecoes/301/produtos-veganos');
  const etiquetas = pagina(page).locator('qor-tag-collection-group').first();
  await etiquetas.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await etiquetas.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  // Presses two pixels inside the right edge, halfway down. A group at x 10 and y 100, 200 wide
  // and 20 high, is pressed at 208, 110.
  await page.mouse.click(x + width - 2, y + height / 2);
  await expect(page).toHaveURL(/\/produto\//);
});

test('a department keeps its section while another department is open', async ({ page }) => {
  const listas = ouvir(page);
  await page.goto('/departamentos/bebidas');
  await pilula(page, 'Sucos').click();
  await expect.poll(() => listas.at(-1)).toContain('secoes=/bebidas/sucos');
  await expect(pagina(page).locator('article').first()).toContainText('Suco');
  const antes = await nomes(page);

  await pilula(page, 'Buscar').click();
  await pagina(page).getByRole('button', { name: 'Padaria' }).click();
  await expect(titulo(page, 'Padaria')).toBeVisible();
  await expect(pagina(page).locator('article').first()).toBeVisible();
  // A copy, because listas itself would grow with a new request and the comparison below would
  // then hold anyway.
  const pedidos = [...listas];
  await page.goBack();
  await page.goBack();
  await expect(titulo(page, 'Bebidas')).toBeVisible();
  await expect.poll(() => nomes(page)).toEqual(antes);
  expect(listas).toEqual(pedidos);
});

test.describe('a second page that cannot be loaded', () => {
  test.use({ recusasEsperadas: ['page=2'] });

  test('is requested once each time that the customer scrolls to the end', async ({ page, loja }) => {
    const listas = ouvir(page);
    loja.ligar({ falhar: { 'page=2': 400 } });
    await page.goto('/ofertas');
    const cartoes = pagina(page).locator('article');
    await expect(cartoes).toHaveCount(20);
    const segundas = () => listas.filter((lista) => lista.includes('page=2')).length;
    for (const vez of [1, 2]) {
      await pagina(page)
        .locator('.qor-page-content')
        .evaluate((area) => area.scrollTo(0, 0));
      // The end has to leave the view first, so that reaching it again counts as a new arrival.
      await expect(cartoes.last()).not.toBeInViewport();
      await pagina(page)
        .locator('.qor-page-content')
        .evaluate((area) => area.scrollTo(0, area.scrollHeight));
      await expect.poll(segundas).toBe(vez);
      // Leaves time for an unwanted repetition, which the poll would miss because it stops at the
      // first match.
      await page.waitForTimeout(700);
      expect(segundas()).toBe(vez);
    }
  });
});
