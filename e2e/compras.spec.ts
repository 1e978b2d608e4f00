/*
 * Checks how purchase pages behave when something else is going on: an unfinished purchase, a link
 * that opens a second purchase, and a back step in the middle of an animation. The tests steer the
 * app by buttons, by browser history, and by the native events `appUrlOpen` and `backButton` sent
 * through `avisar`. What matters is which page and which purchase remain afterwards.
 */
import { abrirCompra, animarDevagar, avisar, encherCarrinho, entrar, expect, naFrente, parado, test } from './test.ts';

test('a purchase in process blocks the cart until it is cancelled', async ({ page, loja }) => {
  // The open purchase must exist in the store before the app loads, since the history has to list
  // it as in process.
  abrirCompra(loja);
  await entrar(page);
  const pagina = naFrente(page);
  // Exact names are searched on the whole page, because the same helper presses buttons of the
  // page, of its menu and of the dialogs.
  const apertar = (nome: string) => page.getByRole('button', { name: nome, exact: true }).click();

  await page.goto('/minha-conta/historico-de-compras');
  await pagina.getByRole('button', { name: 'Em processo de compra' }).click();
  await apertar('Repetir Compra');
  await expect(page.getByRole('dialog', { name: 'Compra não finalizada' })).toBeVisible();
  // The block has to replace the question about repeating, not appear together with it.
  await expect(page.getByText('Deseja repetir a compra?')).toBeHidden();
  await apertar('Agora não');

  await apertar('Mais opções');
  await expect(page.getByRole('link', { name: 'Realizar Pagamento' })).toHaveAttribute('href', '/pagamento');
  await apertar('Cancelar compra');
  await page.getByRole('textbox', { name: 'Informe suas observações' }).fill('Desisti');
  await apertar('Confirmar');
  await expect(pagina.getByText('Cancelada')).toBeVisible();
  // The same button that was refused before now reaches the question, which shows that the
  // cancellation lifted the block without a reload.
  await apertar('Repetir Compra');
  await expect(page.getByRole('dialog', { name: 'Deseja repetir a compra?' })).toBeVisible();
});

test('a purchase opened by a link leaves the purchase of the previous page unchanged', async ({ page }) => {
  const [aberta, avisada] = ['/minha-conta/detalhes-compra/8700', '/minha-conta/detalhes-compra/8704'];
  await entrar(page);
  const pagina = naFrente(page);
  await page.goto(aberta);
  await expect(pagina.getByText('N° 8700')).toBeVisible();
  // Opens the second purchase on top of the first, so both detail pages belong to the same
  // navigation history.
  await avisar(page, 'appUrlOpen', { url: `https://mercado-demo.example${avisada}` });
  await expect(pagina.getByText('N° 8704')).toBeVisible();
  await avisar(page, 'backButton');
  await expect(page).toHaveURL(aberta);
  await expect(pagina.getByText('N° 8700')).toBeVisible();
  // The number in the heading alone would not reveal mixed-up data. Repeating uses the purchase's
  // items, and the count of 7 must be that of purchase 8700, not of the one opened by the link.
  await pagina.getByRole('button', { name: 'Repetir Compra' }).click();
  await expect(page.getByText('a compra dos 7 itens?')).toBeVisible();
});

test('a step back during an animation does not skip the page with the missing products', async ({ page, loja }) => {
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/minha-conta/detalhes-compra/8700');
  await naFrente(page).getByRole('button', { name: 'Repetir Compra' }).click();
  await parado(page.getByRole('dialog'));
  // Slowing starts once the dialog has been waited for, so that it affects the change of page that
  // follows. At 0.05 the transition lasts long enough for the step back to fall inside it.
  await animarDevagar(page, 0.05);
  await page.getByRole('button', { name: 'Repetir a compra' }).click();
  await expect(page).toHaveURL('/substituir-produto');
  await page.goBack();
  await animarDevagar(page, 1);
  // An interrupted transition could leave two pages visible, or none. Ionic marks the pages it
  // keeps in the background with `ion-page-hidden`, so exactly one must lack that class.
  await expect(page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)')).toHaveCount(1);
  await expect(page).toHaveURL('/substituir-produto');
  // With the animation over, a step back must work again and lead to the purchase.
  await avisar(page, 'backButton');
  await expect(page).toHaveURL('/minha-conta/detalhes-compra/8700');
});
