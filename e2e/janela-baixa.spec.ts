/*
 * Uses the app in a window only 230 pixels high, where fixed bars could cover the content.
 * Playwright's clicks need a target that can be reached, so a covered button makes these tests
 * fail by itself.
 */
import { encherCarrinho, entrar, expect, naFrente, type Page, test } from './test.ts';

/** A laptop's browser at 250 %. */
test.use({ viewport: { width: 512, height: 230 } });

const apertar = (page: Page, nome: string) => naFrente(page).getByRole('button', { name: nome }).first().click();

test('a low window leaves room for the menu', async ({ page }) => {
  await page.goto('/menu');
  await naFrente(page).getByText('Coleções').click();
  await expect(page).toHaveURL(/colecoes/);
  await page.goBack();
  await apertar(page, 'Já tenho uma conta');
  await expect(page).toHaveURL(/login/);
});

test('a low window leaves room for the cart and for a note, and "back" finds the place in the cart', async ({
  page,
  loja,
}) => {
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/carrinho');
  await apertar(page, 'Aumentar quantidade');
  await apertar(page, 'Adicionar Observação');
  // Types without choosing a field first, so the note's field must already have the focus.
  await page.keyboard.type('bem assado');
  await apertar(page, 'Confirmar');
  await expect(naFrente(page).getByText('bem assado')).toBeInViewport();

  const continuar = naFrente(page).getByRole('button', { name: 'Continuar Comprando' });
  // Scrolls the cart to a known place. After the visit to the menu, the same button must be in
  // view without scrolling again.
  await continuar.scrollIntoViewIfNeeded();
  await page.getByRole('navigation').getByRole('button', { name: 'Menu' }).click();
  await expect(page).toHaveURL(/menu/);
  await page.goBack();
  await expect(continuar).toBeInViewport();
});
