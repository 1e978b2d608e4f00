/*
 * Pays an open purchase in three ways: with a new card, by PIX and with a saved card. The shared
 * setup leaves each test on /pagamento with a purchase waiting. The card tests read the sum from
 * the screen just before the last press and compare it with the payment that the demo store has
 * recorded, so a price computed differently on the two sides is noticed.
 */
import { abrirCompra, ANA, avisar, entrar, expect, naFrente, type Page, test } from './test.ts';

const CESTA = 9001;

// The order matters: the goods are put in before the purchase is opened, and both are there before
// the app loads its data.
test.beforeEach(async ({ page, loja }) => {
  loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, 1, [{ mercadoria_id: CESTA, quantidade: 6 }]);
  abrirCompra(loja);
  await entrar(page);
  await page.goto('/pagamento');
});

const apertar = (page: Page, nome: string | RegExp) => naFrente(page).getByRole('button', { name: nome }).click();
const total = (page: Page, valor: RegExp) =>
  expect(naFrente(page).locator('qor-card-detalhes-cobranca')).toContainText(valor);

test('the interest of a new card in installments is computed again after a coupon', async ({ page, loja }) => {
  // Playwright looks a locator up again at each use, so this one keeps working as other pages come
  // to the front.
  const pagina = naFrente(page);
  await apertar(page, 'Escolher uma forma de pagamento');
  await apertar(page, 'Adicionar novo cartão');
  await apertar(page, /Cartão de Crédito/);
  await apertar(page, 'Adicionar novo cartão');
  // The store sends a special mask for Amex, but none for Mastercard.
  const numero = pagina.getByLabel('NÚMERO DO CARTÃO');
  // Typing key by key lets the input mask and the card logo react to each digit, as they would for
  // a customer.
  await numero.pressSequentially('378282246310005');
  await expect(pagina.locator('.com-logo').getByAltText('Amex')).toBeVisible();
  await numero.clear();
  await numero.pressSequentially('5555444433332222');
  await expect(pagina.locator('.com-logo').getByAltText('Mastercard')).toBeVisible();
  // After the Amex number, this proves that its mask is gone: the 16 digits are again in four
  // groups of four.
  await expect(numero).toHaveValue('5555 4444 3333 2222');
  await numero.clear();
  await numero.pressSequentially('4111111111111111');
  await expect(pagina.locator('.com-logo').getByAltText('Visa')).toBeVisible();
  await pagina.getByLabel('VALIDADE').pressSequentially('1235');
  await pagina.getByLabel('CVV').pressSequentially('123');
  await pagina.getByLabel('NOME IMPRESSO').fill('ANA SOUZA');
  await pagina.getByLabel('CPF').pressSequentially('52998224725');
  await apertar(page, 'Confirmar');

  await expect(page).toHaveURL('/pagamento');
  await pagina.getByRole('button', { name: 'Alterar' }).last().click();
  const parcelas = page.getByRole('dialog');
  await parcelas.getByLabel('NÚMERO DE PARCELAS').click();
  await page.getByRole('option', { name: /3 x de/ }).click();
  await parcelas.getByRole('button', { name: 'Confirmar' }).click();
  // The interest has to be there before the coupon is chosen, as the test is about its being
  // computed anew.
  await total(page, /Acréscimos/);

  await apertar(page, 'Selecionar cupom de desconto');
  await pagina.getByText('Produto em falta').click();
  await apertar(page, 'Voltar');
  // The \s also matches a non-breaking space, which currency formatting often puts after R$.
  await total(page, /R\$\s10,00/);
  // Read before the purchase is finished, because that leaves the page.
  const mostrado = await pagina.getByText(/^R\$/).last().innerText();
  await apertar(page, 'Finalizar Compra');

  await expect(page).toHaveURL(/compra-finalizada/);
  const [compra] = loja.mundo.compras.todas;
  expect(compra?.valor_acrescimos).toBeGreaterThan(0);
  // Turns the shown text into a number: "R$ 1.234,56" loses all but digits and comma, "1234,56",
  // and becomes 1234.56. The array must also have the same length, so a second payment would fail.
  expect(compra?.compra_pagamentos).toMatchObject([
    { valor: Number(mostrado.replace(/[^\d,]/g, '').replace(',', '.')) },
  ]);
});

test('the page with the PIX code cannot be left until the code is paid', async ({ page, loja }) => {
  // Keeps the code unpaid until the flag is switched off at the end; otherwise the page could move
  // on by itself during the attempts to leave it.
  loja.ligar({ nunca_paga: true });
  await apertar(page, 'Escolher uma forma de pagamento');
  await apertar(page, /^PIX/);
  await apertar(page, 'Confirmar');
  await total(page, /Descontos/);
  await apertar(page, 'Finalizar Compra');

  await expect(page).toHaveURL('/pagamento/carteira-digital');
  const relogio = naFrente(page).getByRole('timer');
  await expect(relogio).toContainText('4min');
  await page.goBack();
  // Some time has passed since the first look, so fewer minutes are accepted, but the clock must
  // still be running.
  await expect(relogio).toContainText(/[1-4]min/);
  await expect(page).toHaveURL('/pagamento/carteira-digital');
  await avisar(page, 'backButton');
  await expect(page).toHaveURL('/pagamento/carteira-digital');
  // A direct visit loads the app afresh, so the open code has to be found again without anything
  // kept in the page's memory.
  await page.goto('/pagamento');
  await expect(page).toHaveURL('/pagamento/carteira-digital');

  const [compra] = loja.mundo.compras.todas;
  if (compra) compra.consultas = 2;
  loja.ligar({ nunca_paga: false });
  await expect(page).toHaveURL(/compra-finalizada/);
});

test('a saved card asks for installments and security code, and pays the shown sum', async ({ page, loja }) => {
  await apertar(page, 'Escolher uma forma de pagamento');
  await apertar(page, /1111/);
  await apertar(page, 'Confirmar');
  await expect(page).toHaveURL('/pagamento');
  // With a saved card, this press doesn't pay yet: it opens the dialog for installments, and then
  // the one for the security code.
  await apertar(page, 'Finalizar Compra');
  const parcelas = page.getByRole('dialog', { name: 'Número de Parcelas' });
  await parcelas.getByLabel('NÚMERO DE PARCELAS').click();
  await page.getByRole('option', { name: /^2 x de/ }).click();
  await parcelas.getByRole('button', { name: 'Confirmar' }).click();
  const codigo = page.getByRole('dialog', { name: 'Digite o CVV do Cartão' });
  await codigo.getByRole('textbox').pressSequentially('123');
  // Read after the installments are chosen, since they can change the sum, and before the
  // confirmation leaves the page.
  const mostrado = await naFrente(page).getByText(/^R\$/).last().innerText();
  await codigo.getByRole('button', { name: 'Confirmar pagamento' }).click();
  await expect(page).toHaveURL(/compra-finalizada/);
  expect(loja.mundo.compras.todas[0]?.compra_pagamentos).toMatchObject([
    { valor: Number(mostrado.replace(/[^\d,]/g, '').replace(',', '.')) },
  ]);
});
