/*
 * Pages through a carousel to its last card, presses "+" there, and compares the card with the
 * guest's cart in the demo store.
 */
import { expect, parado, test } from './test.ts';

test('"+" in a carousel, beyond its edge, puts a product into the cart', async ({ page, loja }) => {
  await page.goto('/loja');
  const vendidos = page.locator('qor-carousel-product', { has: page.getByRole('heading', { name: 'Mais Vendidos' }) });
  const ultimo = vendidos.getByRole('article').last();
  await vendidos.scrollIntoViewIfNeeded();
  // If the last card were visible from the start, the loop below would not run and the test would
  // prove nothing.
  await expect(ultimo).not.toBeInViewport();
  // Compares the right edge, because a card that is only partly visible still counts as outside.
  const isFora = () => ultimo.evaluate((cartao) => cartao.getBoundingClientRect().right > innerWidth);
  while (await isFora()) {
    await vendidos.getByRole('button', { name: 'Próximo' }).click();
    // While the carousel slides, the edge is still moving, and measuring it then could cause one
    // press too many.
    await parado(vendidos);
  }

  await ultimo.getByRole('button', { name: 'Adicionar', exact: true }).click();
  await expect(ultimo.getByRole('textbox', { name: 'Quantidade do produto' })).toHaveValue('1');
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
  // The card also holds a link to the product, which the press must not follow.
  await expect(page).toHaveURL('/loja');

  const sessaoId = await page.evaluate(() => localStorage.getItem('sessao-id'));
  const linhas = loja.mundo.compras.carrinhos.do(`sessao ${sessaoId}`)?.linhas;
  expect(linhas).toMatchObject([{ quantidade: 1 }]);
  const endereco = await ultimo.locator('a[href^="/produto/"]').getAttribute('href');
  // The slashes make the whole id match, not a part of a longer one.
  expect(endereco).toContain(`/${linhas?.[0]?.mercadoria_id}/`);
});
