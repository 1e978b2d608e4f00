/*
 * Covers the payment page of a wide screen, where the forms of payment, the charges and the final
 * button are all on one page. The tests change their mind halfway, from card to cash or from one
 * PIX code to the next, and then check in the demo store that nothing of the first attempt is left
 * in what is paid.
 */
import { abrirCompra, ANA, entrar, expect, naFrente, test } from './test.ts';

const CESTA = 9001;

test('paying cash instead of a card in installments removes the interest', async ({ page, loja }) => {
  loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, 1, [{ mercadoria_id: CESTA, quantidade: 6 }]);
  abrirCompra(loja);
  await entrar(page);
  await page.goto('/pagamento');
  const pagina = naFrente(page);
  const cobranca = pagina.locator('qor-card-detalhes-cobranca');
  const concluir = cobranca.getByRole('button', { name: 'Concluir Compra' });

  await pagina.getByRole('button', { name: /^visa/i }).click();
  await pagina.getByLabel('Parcelar compra').click();
  await page.getByRole('option', { name: /3 x de/ }).click();
  await expect(cobranca).toContainText('Acréscimos');
  // The security code is still empty, so this press must mark the field instead of paying.
  await concluir.click();
  await expect(pagina.getByLabel('CVV').first()).toHaveAttribute('aria-invalid', 'true');

  await pagina.getByRole('button', { name: 'Pagar na entrega' }).click();
  await expect(cobranca).not.toContainText('Acréscimos');
  // Choosing to pay on delivery drops the card but doesn't yet say how to pay, so the button waits
  // for a form such as cash.
  await expect(concluir).toBeDisabled();
  await pagina.getByRole('button', { name: /^Dinheiro/ }).click();
  await pagina.getByLabel('TROCO PARA').fill('200');
  await concluir.click();
  const perguntas = page.getByRole('dialog');
  // Closing the questions without an answer has to stop the purchase. The empty list of payments
  // below shows that nothing was sent ahead of the answers.
  await perguntas.getByRole('button', { name: 'Fechar' }).click();
  await expect(perguntas).toBeHidden();
  expect(loja.mundo.compras.todas[0]?.compra_pagamentos).toEqual([]);

  await concluir.click();
  await perguntas.getByRole('textbox').fill('Pela vizinha');
  await perguntas.getByRole('button', { name: 'Responder' }).click();
  await expect(page).toHaveURL(/compra-finalizada/);
  const [compra] = loja.mundo.compras.todas;
  // The single entry proves that neither the card nor the interrupted first press left a payment
  // beside the cash.
  expect(compra).toMatchObject({ valor_acrescimos: 0, compra_pagamentos: [{ forma_pagamento: { id: 1 } }] });
});

test('after a cancelled PIX code, PIX is paid once, for the shown sum', async ({ page, loja }) => {
  // Without the questions, the final button leads straight to the code, which then stays unpaid
  // until the flag changes.
  loja.ligar({ sem_perguntas: true, nunca_paga: true });
  abrirCompra(loja);
  await entrar(page);
  await page.goto('/pagamento');
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).click();
  const cobranca = pagina.locator('qor-card-detalhes-cobranca');

  // The app has no page for an online payment by debit card.
  await expect(pagina.getByRole('button', { name: 'Débito Indisponível' })).toBeDisabled();
  await apertar('Carteira digital');
  await apertar(/^PIX/);
  await expect(cobranca).toContainText('Descontos');
  // The lookbehind finds the amount after the word "Total" and leaves the word out: "Total R$
  // 57,00" gives "R$ 57,00". The text is kept as it is, because the PIX page must show the same
  // one.
  const [total = ''] = (await cobranca.innerText()).match(/(?<=Total\s*)R\$\s[\d,]+/) ?? [];
  await apertar('Concluir Compra');
  await apertar('Cancelar pagamento');
  await page.getByRole('dialog').getByRole('button', { name: 'Sim' }).click();
  await expect(page).toHaveURL('/pagamento');
  await apertar('Concluir Compra');
  // Compares the rendered text, since the sum was also read with innerText.
  await expect(pagina).toContainText(`Pagamento PIX ${total}`, { useInnerText: true });

  loja.ligar({ nunca_paga: false });
  await expect(page).toHaveURL(/compra-finalizada/);
  const cobrancas = loja.mundo.compras.caixa.cobrancas.map(({ estado, valor }) => [estado, valor]);
  const valor = Number(total.replace(/[^\d,]/g, '').replace(',', '.'));
  // Two charges in this order, and no third: the first was cancelled before the second was made,
  // and both have the sum from the screen.
  expect(cobrancas).toEqual([
    ['cancelada', valor],
    ['paga', valor],
  ]);
});
