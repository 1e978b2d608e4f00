import { abrirCompra, ANA, entrar, expect, naFrente, test } from './test.ts';

const CESTA = 9001;

test('a saved card in installments is given up for cash, and its interest with it', async ({ page, loja }) => {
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
  await concluir.click();
  await expect(pagina.getByLabel('CVV').first()).toHaveAttribute('aria-invalid', 'true');

  await pagina.getByRole('button', { name: 'Pagar na entrega' }).click();
  await expect(cobranca).not.toContainText('Acréscimos');
  await expect(concluir).toBeDisabled();
  await pagina.getByRole('button', { name: /^Dinheiro/ }).click();
  await pagina.getByLabel('TROCO PARA').fill('200');
  await concluir.click();
  const perguntas = page.getByRole('dialog');
  await perguntas.getByRole('button', { name: 'Fechar' }).click();
  await expect(perguntas).toBeHidden();
  expect(loja.mundo.compras.todas[0]?.compra_pagamentos).toEqual([]);

  await concluir.click();
  await perguntas.getByRole('textbox').fill('Pela vizinha');
  await perguntas.getByRole('button', { name: 'Responder' }).click();
  await expect(page).toHaveURL(/compra-finalizada/);
  const [compra] = loja.mundo.compras.todas;
  expect(compra).toMatchObject({ valor_acrescimos: 0, compra_pagamentos: [{ forma_pagamento: { id: 1 } }] });
});
