import { entrar, expect, naFrente, test } from './test.ts';

test('a department keeps its section and scroll position while the search is open', async ({ page }) => {
  await page.goto('/busca');
  await naFrente(page).getByText('Bebidas').click();
  await naFrente(page).getByText('Sucos', { exact: true }).click();
  const sucos = naFrente(page).locator('article', { hasText: 'Suco de Maçã' });
  await sucos.first().scrollIntoViewIfNeeded();
  await expect(sucos.first()).toBeInViewport();

  for (let vez = 0; vez < 2; vez++) {
    await naFrente(page).getByRole('button', { name: 'Buscar' }).click();
    await expect(page).toHaveURL('/busca');
    await expect(naFrente(page).getByText('Navegue por departamentos')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('/departamentos/bebidas');
    await expect(sucos.first()).toBeInViewport();
  }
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
  const lista = await page.locator('qor-minha-lista-detalhes-container').elementHandle();
  await page.goForward();
  await expect(produtos).toHaveCount(20);
  await page.goBack();
  await expect(naFrente(page).getByText('Comprar Lista')).toBeVisible();
  expect(await lista?.evaluate((pagina) => pagina.isConnected)).toBe(true);
});

test('a double tap on a button of the filter goes back one step, and presses nothing on the page there', async ({
  page,
}) => {
  await page.goto('/ofertas');
  for (const botao of ['Aplicar', 'Fechar']) {
    await page.goto('/departamentos/bebidas');
    await naFrente(page).getByText('Filtros').click();
    await expect(page).toHaveURL('/filtro');
    await naFrente(page).getByRole('button', { name: botao }).dblclick();
    await expect(page).toHaveURL('/departamentos/bebidas');
    await expect(naFrente(page).locator('article').first()).toBeVisible();
    await expect(page).toHaveURL('/departamentos/bebidas');
  }
});

test("back and forward restore a department's section and scroll position", async ({ page }) => {
  await page.goto('/departamentos');
  await naFrente(page).getByText('Bebidas').click();
  await naFrente(page).getByText('Sucos', { exact: true }).click();
  const suco = naFrente(page).locator('article', { hasText: 'Suco de Maçã' }).first();
  await suco.scrollIntoViewIfNeeded();
  await page.goBack();
  await expect(page).toHaveURL('/departamentos');
  await page.goForward();
  await expect(suco).toBeInViewport();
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
  await expect(produto).toBeInViewport();
});

test('a step back skips the login page', async ({ page }) => {
  await page.goto('/ofertas');
  await page.goto('/minhas-listas');
  await expect(page).toHaveURL('/login?redirectTo=%2Fminhas-listas');
  await page.goBack();
  await expect(page).toHaveURL('/ofertas');
});
