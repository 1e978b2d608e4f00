/*
 * Edits the mobile number on the account page, gives the password, types the SMS code and returns
 * to the account. A listener counts the SMS requests from the start, and the browser history is
 * checked at the end.
 */
import { entrar, expect, naFrente, test } from './test.ts';

test('a changed mobile number is confirmed once, and a step back skips the steps of that', async ({ page, loja }) => {
  loja.ligar({ parametros: { pin_ativo: true } });
  let codigos = 0;
  // Number turns true into 1 and false into 0, so the counter grows by one for each matching
  // request.
  page.on('request', (pedido) => void (codigos += Number(pedido.url().endsWith('/solicitar_sms_pin'))));
  await entrar(page);
  // This visit puts a known page into the history before the account, so that the step back at the
  // end has somewhere to land.
  await page.goto('/ofertas');
  await page.goto('/minha-conta');
  await naFrente(page).getByRole('button', { name: 'Editar dados' }).first().click();
  await naFrente(page).getByLabel('CELULAR').fill('(11) 91111-2222');
  await naFrente(page).getByRole('button', { name: 'Salvar' }).click();
  await page.getByLabel('Senha', { exact: true }).fill('segredo1');
  // The second click must not ask for another code; the count of 1 at the end depends on it.
  await page.getByRole('button', { name: 'Confirmar' }).dblclick();

  await naFrente(page).getByLabel('Dígito 1').click();
  await page.keyboard.insertText('123456'); // the whole code at once, as phones fill it in
  await naFrente(page).getByRole('button', { name: 'Validar' }).click();
  await page.getByRole('button', { name: 'Acessar a Loja' }).click();
  await expect(page).toHaveURL('/minha-conta');
  await expect(naFrente(page).getByText('(11) 91111-2222')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/ofertas');
  expect(codigos).toBe(1);
});
