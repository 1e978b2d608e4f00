/*
 * Buys one product from its page up to the finished purchase, in a simulated store that leaves out
 * optional fields. The same test serves the wide and the narrow layout, which differ in their
 * buttons and in how the delivery time is chosen. The total shown before the purchase is read from
 * the page and compared at the end with the payment that the store has recorded.
 */
import { entrar, expect, isLarga, naFrente, test } from './test.ts';

test('a customer can buy although the store leaves out all optional fields', async ({ page, loja }) => {
  // With a minimum of 0, a single product is enough to finish the purchase.
  loja.ligar({ opcionais: 'ausentes', sem_perguntas: true, valor_minimo: 0 });
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();

  await page.goto('/produto/9001/cesta');
  await apertar('Adicionar ao carrinho');
  if (!isLarga(page)) await apertar('Confirmar');
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
  await page.getByRole('button', { name: /^Carrinho/ }).click();
  await apertar(/Finalizar Compra/);
  await expect(pagina.getByText('Resumo da Compra')).toBeVisible();
  if (isLarga(page)) {
    await apertar('Finalizar Compra');
    await apertar(/^Entrega agendada/);
    await pagina.getByRole('combobox', { name: 'Dias e horários disponíveis' }).click();
    await page.getByRole('option', { name: /Amanhã.*08:00/ }).click();
    await apertar('Ir para pagamento');
  } else {
    await apertar('Escolher e agendar entrega');
    await apertar(/^Entrega agendada/);
    // The hour is looked up within the parent of the day's label, as other days may offer the same
    // hour.
    await pagina.getByText('Amanhã').locator('..').getByText('08:00').click();
    await apertar('Confirmar');
    await apertar('Realizar Pagamento');
  }
  await expect(page).toHaveURL('/pagamento');
  if (!isLarga(page)) await apertar('Escolher uma forma de pagamento');
  await apertar(/^Pagar na entrega/i);
  await apertar(/^Débito na entrega/);
  if (!isLarga(page)) await apertar('Confirmar');
  const cobranca = pagina.locator('qor-card-detalhes-cobranca');
  // Wait for the discount of the chosen payment method, and for that of the loyalty programme.
  await expect(cobranca).toContainText(/Descontos.*Fidelidade/s);
  // Takes the amount behind the label and the currency sign: "Total R$ 45,90" gives 45,90, which
  // is compared below as the number 45.9.
  const [total = ''] = /(?<=Total\s*R\$\s*)[\d,]+/.exec(await cobranca.innerText()) ?? [];
  await apertar(isLarga(page) ? 'Concluir Compra' : 'Finalizar Compra');

  await expect(page).toHaveURL(/compra-finalizada/);
  await expect(pagina.getByText('Compra Finalizada')).toBeVisible();
  // An array given to toMatchObject must also match in length, so the purchase has exactly one
  // payment.
  expect(loja.mundo.compras.todas[0]?.compra_pagamentos).toMatchObject([{ valor: Number(total.replace(',', '.')) }]);
});
