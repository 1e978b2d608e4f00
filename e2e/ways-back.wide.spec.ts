/*
 * Checks in a wide window that a customer who logs in at the summary's address stays there and
 * gets the breadcrumb.
 */
import { encherCarrinho, expect, naFrente, test } from './test.ts';

test('after a login, the summary is complete, with its breadcrumb', async ({ page, loja }) => {
  loja.ligar({ parametros: { pin_ativo: false } });
  encherCarrinho(loja);
  await page.goto('/resumo-compra');
  // The login form comes first here: its first field takes the e-mail address, its last the
  // password.
  const campos = naFrente(page).getByRole('textbox');
  await campos.first().fill('ana@mercado-demo.example');
  await campos.last().fill('segredo1');
  await naFrente(page).getByRole('button', { name: 'Entrar', exact: true }).click();
  await expect(page).toHaveURL('/resumo-compra');
  await expect(naFrente(page).locator('qor-breadcrumb')).toContainText('Carrinho');
});
