/*
 * Taps the quantity buttons of a product faster than the store answers, and checks that card, cart
 * badge and the store's own cart agree in the end. The screen is driven through `page`, while
 * `loja` delays or refuses the same requests from the other side and lets the test read what was
 * saved. The helpers are locators, looked up again at each use, so they stay valid while the card
 * is redrawn. The order matters throughout: the fault has to be switched on before the press that
 * should meet it.
 */
import { expect, naFrente, type Page, test } from './test.ts';

const MORANGO = 'Morango Bandeja 250g';
const cartao = (page: Page) => naFrente(page).getByRole('article').filter({ hasText: MORANGO }).first();
const quantidade = (page: Page) => cartao(page).getByRole('textbox', { name: 'Quantidade do produto' });
const carrinho = (page: Page) => page.getByRole('button', { name: 'Carrinho', exact: true });

for (const demora of [0, 1500]) {
  test(`six taps on "+" are six, when the store takes ${demora} ms`, async ({ page, loja }) => {
    await page.goto('/mais-vendidos');
    // Measured once, before any message can appear. Without a box the presses would land at 22, 22
    // and the count of 6 would never be reached.
    const mais = await cartao(page).getByRole('button', { name: 'Adicionar', exact: true }).boundingBox();
    loja.ligar({ demorar: { '/carrinhos/': demora } });
    // Always presses the same spot of the screen, even if a message covers the button by then.
    for (const pausa of [0, 350, 900, 500, 700, 400]) {
      // The pauses put taps at about 0, 350, 1250, 1750, 2450 and 2850 ms. With a delay of 1500
      // ms, the second and third come before the first answer, so an answer that carries an older
      // count must not overwrite the newer one.
      await page.waitForTimeout(pausa);
      // A click on a locator would wait until nothing covers the button. The mouse presses
      // whatever is on top, as a finger does.
      await page.mouse.click((mais?.x ?? 0) + 22, (mais?.y ?? 0) + 22);
    }
    await expect(quantidade(page)).toHaveValue('6');
    // The app sends the changes one after another, so the badge of the cart needs a while to show the last count.
    await expect(carrinho(page)).toHaveText('06');
    const sessaoId = await page.evaluate(() => localStorage.getItem('sessao-id'));
    // A function, so that the poll reads the cart afresh. Before the store knows a cart for this
    // visitor, it gives undefined and the poll goes on.
    const noCarrinho = () => loja.mundo.compras.carrinhos.do(`sessao ${sessaoId}`)?.linhas;
    await expect.poll(noCarrinho).toMatchObject([{ quantidade: 6 }]);
    // Checked again, because the store's last answer could have changed the field since the first
    // check.
    await expect(quantidade(page)).toHaveValue('6');
  });
}

test('the button "Voltar" can be pressed behind a toast', async ({ page }) => {
  await page.goto('/produto/9202/cha-gelado');
  // The second press asks for one more than the maximum of 1, which brings up the toast.
  await naFrente(page).getByRole('button', { name: 'Adicionar ao carrinho' }).first().dblclick();
  await expect(page.getByText('A quantidade máxima é de 1 unidades')).toBeVisible();
  const voltar = await naFrente(page).getByRole('button', { name: 'Voltar' }).boundingBox();
  await page.mouse.click((voltar?.x ?? 0) + 20, (voltar?.y ?? 0) + 20);
  await expect(page).toHaveURL('/loja');
});

test.describe('a removal that the store refuses', () => {
  test.use({ recusasEsperadas: ['/carrinhos/'] });

  test('restores the quantity on the card', async ({ page, loja }) => {
    await page.goto('/mais-vendidos');
    await cartao(page).getByRole('button', { name: 'Adicionar', exact: true }).click();
    await expect(carrinho(page)).toHaveText('01');

    loja.ligar({ falhar: { '/carrinhos/': 422 } });
    // Holds the request back until the card no longer shows a quantity.
    const isFora = expect(quantidade(page)).toBeHidden();
    // `isFora` is already running here, unawaited, and retries until the quantity disappears. If
    // the refusal came back too early, the card could show the 1 again before anyone saw it gone.
    await page.route('**/carrinhos/**', async (route) => {
      await isFora;
      await route.continue();
    });
    await cartao(page).getByRole('button', { name: 'Remover', exact: true }).click();
    await isFora;
    // Means something only after `isFora`: before the removal the field held a 1 as well.
    await expect(quantidade(page)).toHaveValue('1');
    await expect(carrinho(page)).toHaveText('01');

    // The route is still in place, but `isFora` has settled by now, so this removal passes without
    // being held.
    loja.ligar({ falhar: {} });
    await cartao(page).getByRole('button', { name: 'Remover', exact: true }).click();
    await expect(carrinho(page)).toHaveText('');
    await expect(quantidade(page)).toBeHidden();
  });
});
