/*
 * Enlarges all text through a style sheet and measures whether it still fits: a department's name,
 * the labels of the navigation, and two texts side by side in the purchase history. The
 * measurements read the layout in the browser, since a clipped text still counts as visible.
 */
import { entrar, expect, naFrente, test } from './test.ts';

/** Chromium applies `text-size-adjust` only when it emulates a phone. */
test.use({ isMobile: true });

test('texts enlarged to 130 % fit into their boxes', async ({ page }) => {
  await entrar(page);
  // Must be registered before the first `goto`. It runs again on each load, so the purchase
  // history is enlarged too.
  await page.addInitScript(() => {
    const folha = new CSSStyleSheet();
    folha.replaceSync('* { -webkit-text-size-adjust: 130% !important; text-size-adjust: 130% !important }');
    document.adoptedStyleSheets = [folha];
  });

  await page.goto('/loja');
  const departamento = naFrente(page).getByRole('button', { name: 'Carnes e Peixes' }).locator('span');
  await expect(departamento).toBeVisible();
  const { texto, caixa } = await departamento.evaluate((span) => ({
    texto: span.scrollHeight,
    caixa: span.clientHeight,
  }));
  expect(texto).toBeLessThanOrEqual(caixa);
  const cortados = page
    .getByRole('navigation', { name: 'Navegação principal' })
    .locator('.label')
    .evaluateAll((abas) => abas.filter((aba) => aba.scrollWidth > aba.clientWidth).map((aba) => aba.textContent));
  expect(await cortados).toEqual([]);

  await page.goto('/minha-conta/historico-de-compras');
  const data = naFrente(page)
    .getByText(/^ \d\d \w{3} \d{4}$/)
    .first();
  const quantos = naFrente(page)
    .getByText(/^ \d+ itens $/)
    .first();
  const [umaCaixa, outraCaixa] = [await data.boundingBox(), await quantos.boundingBox()];
  // A range around the contents gives the right edge of the text itself. The element's own box
  // would hide an overflow, because text can run past it.
  const fimDaData = await data.evaluate((span) => {
    const texto = document.createRange();
    texto.selectNodeContents(span);
    return texto.getBoundingClientRect().right;
  });
  // The same top edge means that both texts are on one line. Only then does comparing right and
  // left edges show that they don't overlap.
  expect(umaCaixa?.y).toBe(outraCaixa?.y);
  expect(fimDaData).toBeLessThanOrEqual(outraCaixa?.x ?? 0);
});
