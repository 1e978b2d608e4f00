/*
 * Checks that the shop page keeps its layout steady while its parts arrive late, empty, after
 * errors or not at all. The tests tell the demo store how to answer, start `contarSaltos` where
 * jumps matter, load the page, and read the measured value once the expected headings are visible.
 * The order is essential: a counter started after the load would miss the early jumps.
 */
import { contarSaltos, entrar, expect, naFrente, test } from './test.ts';

test('the shop appears from top to bottom without jumps, and requests everything once', async ({ page, loja }) => {
  // Delays the parts of the page differently: some upper parts arrive after lower parts.
  const demorar = { 'banner/': 900, arvore: 500, 'vitrines/401': 1200, disponiveis: 100, '/favoritos': 800, '/': 50 };
  loja.ligar({ demorar });
  await entrar(page);
  const pedidos: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'GET' && request.url().includes('/centro_distribuicao/')) pedidos.push(request.url());
  });
  const saltos = await contarSaltos(page);

  await page.goto('/loja');
  const titulos = naFrente(page).getByRole('heading', { level: 2 });
  await expect(titulos.last()).toHaveText('Mais Vendidos');
  await expect(titulos.filter({ hasText: 'Para quem cozinha' })).toBeVisible();
  expect(await saltos()).toBeLessThan(0.05);

  const daHome = pedidos.filter((url) => /vitrines|arvore|vitrine-superior/.test(url));
  // Makes sure that the filter found requests. With an empty list, the comparison below would pass
  // too.
  expect(daHome.length).toBeGreaterThan(4);
  // The `Set` drops repeated URLs, so a list like a, a, b is compared with a, b and fails. Both
  // sides are sorted, because the order of the requests does not matter.
  expect(daHome.toSorted()).toEqual([...new Set(daHome)].toSorted());
});

test('nothing jumps in a shop without banners and departments either', async ({ page, loja }) => {
  loja.ligar({
    responder: { 'vitrine-superior': { data: { slides: [] } }, arvore: { data: [] } },
    demorar: { 'vitrine-superior': 100, arvore: 600, vitrines: 1500 },
  });
  const saltos = await contarSaltos(page);
  await page.goto('/loja');
  await expect(naFrente(page).getByRole('heading', { name: 'Destaques' })).toBeVisible();
  expect(await saltos()).toBeLessThan(0.05);
});

test('the showcases below appear even if one showcase gets no answer', async ({ page, loja }) => {
  // Far longer than the other delays in these tests, so "Destaques" has to appear while this
  // showcase is still waiting.
  loja.ligar({ demorar: { 'vitrines/401': 60_000 } });
  await page.goto('/loja');
  await expect(naFrente(page).getByRole('heading', { name: 'Destaques' })).toBeVisible();
});

test.describe('after failed requests', () => {
  // Set for this group alone, since its test is the one that makes the store answer with errors.
  test.use({ recusasEsperadas: ['/banner/', '/vitrines/'] });

  test('late parts of the page have their space reserved', async ({ page, loja }) => {
    // The headings are still expected after these 503 answers, which makes the parts late instead
    // of absent.
    const vezes = [503, 503, 503];
    loja.ligar({ falhar: { 'vitrine-superior': vezes, 'vitrines/401': vezes } });
    const saltos = await contarSaltos(page);
    await page.goto('/loja');
    const titulos = naFrente(page).getByRole('heading', { level: 2 });
    await expect(titulos.filter({ hasText: 'Destaques' })).toBeVisible();
    await expect(titulos.filter({ hasText: 'Para quem cozinha' })).toBeVisible();
    await expect(naFrente(page).getByRole('button', { name: 'festival' }).first()).toBeVisible();
    expect(await saltos()).toBeLessThan(0.05);
  });
});
