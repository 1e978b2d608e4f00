/*
 * Follows a purchase from the cart over the summary to the payment, and compares the amounts on
 * the screen with what the store records. Carts are put into the store before the login, under the
 * same customer number that then logs in. The first test goes the long way, with a scheduled
 * delivery, a discount and hurried presses; the second uses a store where the customer collects
 * the goods, but still has to enter an address.
 */
import { ANA, entrar, expect, naFrente, test } from './test.ts';

const [GRANOLA, PAO, SABAO, COMBO] = [9002, 9003, 9007, 9500];
const [LOJA_AUTONOMA, SEM_ENDERECO] = [4, 1007];

test('what the summary shows is what is bought, once', async ({ page, loja }) => {
  loja.ligar({ desconto_da_filial: true, sem_perguntas: true });
  const { compras } = loja.mundo;
  compras.carrinhos.criar(`cliente ${ANA}`, 1, [
    { mercadoria_id: GRANOLA, quantidade: 2 },
    { mercadoria_id: COMBO, quantidade: 1, tipo: 2 },
    { mercadoria_id: SABAO, quantidade: 1 },
    { mercadoria_id: PAO, quantidade: 1, brinde: true },
  ]);
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  // The rows are joined by spaces, and `toContainText` treats line breaks as spaces, too. Several
  // rows therefore match only if they follow one another in this order.
  const cobra = (...linhas: string[]) =>
    expect(pagina.locator('qor-card-detalhes-cobranca')).toContainText(linhas.join(' '), { useInnerText: true });

  await page.goto('/carrinho');
  await expect(pagina.getByRole('button', { name: /Finalizar Compra/ })).toContainText('R$ 127,50');
  await apertar(/Finalizar Compra/);
  await cobra('Compra R$ 127,50');
  await cobra('Taxa de Frete a calcular');

  // The second round shows that closing the dialog doesn't count as a choice: the next press has
  // to ask again.
  for (const vez of [1, 2]) {
    await apertar('Realizar Pagamento');
    const pedido = page.getByRole('dialog').filter({ hasText: 'Você não escolheu e nem agendou sua entrega!' });
    await expect(pedido, `press ${vez}`).toBeVisible();
    await pedido.getByRole('button', { name: 'Fechar' }).click();
    await expect(pedido).toBeHidden();
  }

  await apertar('Escolher e agendar entrega');
  await apertar(/Entrega agendada/);
  // Goes from the word "Amanhã" up to its parent and looks for the time in there, since other days
  // may offer 08:00 as well.
  await pagina.getByText('Amanhã').locator('..').getByText('08:00').click();
  await apertar('Confirmar');
  await expect(pagina.getByText('Amanhã, de 08:00 às 10:00')).toBeVisible();
  // The sum has to add up: 137,90 - 3,00 = 134,90. The subtotal is 10,40 above the earlier 127,50,
  // which was shown while the freight was still to be calculated.
  const total = ['Subtotal R$ 137,90', 'Descontos - R$ 3,00', 'Total R$ 134,90'];
  await cobra(...total);

  // Five presses in quick succession, which may create no more than one purchase.
  await pagina.getByRole('button', { name: 'Realizar Pagamento' }).click({ clickCount: 5 });
  await expect(page).toHaveURL('/pagamento');
  await cobra(...total);
  // Purchases with ids up to 8800 are left out, so that the length counts the new ones.
  expect(compras.todas.filter(({ id }) => id > 8800)).toHaveLength(1);

  await page.goBack();
  await page.getByRole('button', { name: 'Sim, desejo voltar!' }).click();
  await expect(page).toHaveURL('/resumo-compra');
  // The purchase exists by now, and the summary must still show its discount after the way back.
  await cobra('Descontos - R$ 3,00');
});

test('a purchase in an autonomous store needs an address, but no delivery', async ({ page, loja }) => {
  loja.ligar({ sem_perguntas: true, valor_minimo: 0, filial: { centro_distribuicao_padrao_id: LOJA_AUTONOMA } });
  // The cart has to belong to the same store that the switch above makes the default one.
  loja.mundo.compras.carrinhos.criar(`cliente ${SEM_ENDERECO}`, LOJA_AUTONOMA, [{ mercadoria_id: PAO, quantidade: 2 }]);
  await entrar(page, SEM_ENDERECO);
  const pagina = naFrente(page);
  const apertar = (nome: string) => pagina.getByRole('button', { name: nome }).click();

  await page.goto('/resumo-compra');
  await expect(pagina.getByText('Retirar em Avenida Central, 400')).toBeVisible();
  // The first press leads to the address form instead of the payment. Saving returns to the
  // summary, where the button has to be pressed a second time.
  await apertar('Realizar Pagamento');
  await expect(page).toHaveURL('/minha-conta/endereco');
  await pagina.getByRole('textbox', { name: 'CEP' }).fill('01001000');
  await pagina.getByRole('textbox', { name: 'Número' }).fill('12');
  await pagina.getByRole('textbox', { name: 'Apelido' }).fill('Casa');
  await apertar('Salvar');

  await expect(page).toHaveURL('/resumo-compra');
  await apertar('Realizar Pagamento');
  await expect(page).toHaveURL('/pagamento');
  // Proves that the amounts are drawn. A row that isn't there yet counts as hidden, so the next
  // check would otherwise pass too early.
  await expect(pagina.getByText('Subtotal')).toBeVisible();
  await expect(pagina.getByText('Taxa de Frete')).toBeHidden();
});
