/*
 * Follows a purchase from a filled cart through delivery and payment to the questions asked
 * afterwards. The cart and the question are placed in the simulated store before the app opens,
 * and the store is asked again at the end whether the cart is gone. After that, steps back must
 * not lead into the finished payment.
 */
import { ANA, avisar, entrar, expect, naFrente, test } from './test.ts';

const [CENTRO, CESTA] = [1, 9001];
const pergunta = { id: 41, pergunta: 'Como ficou sabendo de nós?', tipo: 'texto', insercao: 'resumo' };

test('a cart is bought and paid, and is empty afterwards', async ({ page, loja }) => {
  loja.ligar({ responder: { '/clientes/perguntas/cd': { data: [pergunta] } } });
  const { carrinhos } = loja.mundo.compras;
  carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 6 }]);
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();

  await page.goto('/carrinho');
  await apertar(/Finalizar Compra/);
  await expect(page).toHaveURL('/resumo-compra');
  await apertar('Escolher e agendar entrega');
  await apertar(/Entrega agendada/);
  // The hour is searched beside the label of the day, since 08:00 alone could also belong to
  // another day.
  await pagina.getByText('Amanhã').locator('..').getByText('08:00').click();
  await apertar('Confirmar');
  await expect(pagina.getByText('Entrega agendada')).toBeVisible();

  await apertar(/Realizar Pagamento/);
  await expect(page).toHaveURL('/pagamento');
  await apertar('Escolher uma forma de pagamento');
  await apertar('Pagar na Entrega');
  await apertar(/^Dinheiro/);
  await apertar('Confirmar');
  await expect(page).toHaveURL('/pagamento');
  // For a payment in cash, the first press brings up the question about change. The purchase is
  // completed by the second press, after the answer.
  await apertar('Finalizar Compra');
  await page.getByRole('button', { name: 'Não quero troco' }).click();
  await apertar('Finalizar Compra');
  await expect(page).toHaveURL(/compra-finalizada/);
  // Read from the store itself, so the cart is really gone and not just hidden by the app.
  expect(carrinhos.do(`cliente ${ANA}`)).toBeUndefined();

  await page.goBack();
  await expect(page).not.toHaveURL('/pagamento');
  await apertar('Responder');
  await pagina.getByRole('textbox').fill('Pelo rádio');
  await apertar('Salvar Respostas');
  await expect(pagina.getByText('Pelo rádio')).toBeVisible();
  // After the purchase the phone's button leads to the shop, not back through the steps of buying.
  await avisar(page, 'backButton');
  await expect(page).toHaveURL('/loja');
});
