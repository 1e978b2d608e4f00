/*
 * Uses the store's information pages as a customer would: first the delivery cost for a CEP, then
 * a message about a purchase. Both tests repeat their action with a different outcome on the same
 * open page, to check that old results go away and that entered data stays. The answers of the
 * message service are switched through `loja.ligar`.
 */
import { ANA, entrar, expect, naFrente, type Page, test } from './test.ts';

/**
 * Empties the field first, so that a second call replaces the earlier CEP, and types digit by
 * digit as a person would.
 */
const calcularFrete = async (page: Page, cep: string) => {
  const simulador = naFrente(page);
  await simulador.getByLabel('CEP').fill('');
  await simulador.getByLabel('CEP').pressSequentially(cep);
  await simulador.getByRole('button', { name: 'Calcular' }).click();
};

test("a customer finds what a delivery costs among the store's pages", async ({ page }) => {
  await page.goto('/institucional');
  await naFrente(page).getByRole('button', { name: 'Simulador de Frete' }).click();
  await expect(page).toHaveURL('/institucional/simulador-de-frete');
  const formas = naFrente(page).locator('qor-selectable-card');

  await calcularFrete(page, '01310100');
  // The array is matched in order, one pattern per card. `\s` also accepts the no-break space that
  // currency formatting may put after `R$`.
  await expect(formas).toContainText([/R\$\s7,90/, /Limite de 5 itens.*R\$\s19,90/, /Apenas Retirada/]);
  await naFrente(page).getByText('Retirada', { exact: true }).first().click();
  // Choosing pickup filters the cards, leaving one.
  await expect(formas).toHaveCount(1);

  await calcularFrete(page, '05005000');
  await expect(page.getByText('ainda não estão disponíveis em sua região')).toBeVisible();
  await page.getByRole('button', { name: 'Ok, entendi' }).click();
  // The results of the first CEP must not stay on screen for a region without delivery.
  await expect(formas).toHaveCount(0);
});

test('a customer writes to the store about a purchase, after a refusal too', async ({ page, loja }) => {
  await entrar(page);
  // Makes the message endpoint refuse, with a text that the page has to show to the customer.
  loja.ligar({ responder: { 'painel-mensagens': { success: false, message: 'Tente mais tarde' } } });
  await page.goto('/fale-conosco');
  const pagina = naFrente(page);
  await expect(pagina.getByRole('link', { name: /WhatsApp/ })).toHaveAttribute('href', /text=Olá!%20Preciso%20de/);

  await pagina.getByRole('button', { name: 'Mensagem', exact: true }).click();
  // The second field takes any purchase of the customer: its option starts with a number beginning
  // with 8, followed by a dash, such as `8700 - `.
  for (const [campo, opcao] of [
    ['ASSUNTO*', 'Elogio'],
    ['VINCULAR À COMPRA', /^8\d+ - /],
  ] as const) {
    await pagina.getByRole('combobox', { name: campo }).click();
    await page.getByRole('option', { name: opcao }).first().click();
  }
  await pagina.getByLabel('MENSAGEM*').fill('O pão estava ótimo');
  const enviar = pagina.getByRole('button', { name: 'Enviar Mensagem' });
  await enviar.click();
  await expect(page.getByText('Tente mais tarde')).toBeVisible();

  // Removes the refusal but leaves the form alone. The next send succeeds only if subject,
  // purchase and text survived the failed attempt.
  loja.ligar({ responder: {} });
  // Registered after the refused send and before the new click, so it catches the second request
  // and not the first.
  const pedido = page.waitForRequest(/painel-mensagens/);
  await enviar.click();
  expect((await pedido).postDataJSON()).toMatchObject({ cliente_id: ANA, mensagem: 'O pão estava ótimo' });
  await expect(page.getByText('Sua mensagem foi enviada com sucesso!')).toBeVisible();
});
