import { tokenDoCliente } from '../demo-store/chaves.ts';
import { expect, test } from './test.ts';

const ANA = 1001;
const [CENTRO, CESTA] = [1, 9001];

test('from the cart to a paid purchase, and nothing of it left behind', async ({ page, loja }) => {
  loja.ligar({ sem_perguntas: true });
  const { carrinhos } = loja.mundo.compras;
  carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 6 }]);
  await page.addInitScript((token) => localStorage.setItem('cliente-token', token), tokenDoCliente(ANA));
  const pagina = page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();

  await page.goto('/carrinho');
  await apertar(/Finalizar Compra/);
  await expect(page).toHaveURL('/resumo-compra');
  await apertar('Escolher e agendar entrega');
  await apertar(/Entrega agendada/);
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
  await apertar('Finalizar Compra');
  await page.getByRole('button', { name: 'Não quero troco' }).click();
  await apertar('Finalizar Compra');
  await expect(page).toHaveURL(/compra-finalizada/);
  expect(carrinhos.do(`cliente ${ANA}`)).toBeUndefined();

  await page.goBack();
  await expect(page).not.toHaveURL('/pagamento');
});
