import { ANA, entrar, expect, naFrente, test } from './test.ts';

const [CENTRO, CESTA] = [1, 9001];

test('from the cart to a paid purchase, and nothing of it left behind', async ({ page, loja }) => {
  loja.ligar({ sem_perguntas: true });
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
