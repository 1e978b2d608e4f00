/*
 * Lets two devices of the same customer change one cart while the first of them is buying. The
 * phone raises a quantity once before the summary is opened and once after the delivery is chosen.
 * The store's data confirms each change before the test goes on. The purchase must be held back
 * until the customer has seen the new cart, and then contain exactly that.
 */
import { ANA, encherCarrinho, entrar, expect, isLarga, naFrente, type Page, test } from './test.ts';

const SABAO = 9007;

const apertar = (page: Page, nome: string | RegExp) =>
  naFrente(page).getByRole('button', { name: nome }).first().click();

/** Chooses the delivery, starting at the summary. Returns the name of the button that then makes the purchase. */
const ateAoBotao = async (page: Page) => {
  const pagina = naFrente(page);
  // On a wide screen the delivery is chosen on a page of its own, reached from the summary. On a
  // narrow one the choice starts from the summary, so the last button has another name.
  if (isLarga(page)) {
    await apertar(page, 'Finalizar Compra');
    await pagina.getByText('Entrega agendada').click();
    await pagina.getByRole('combobox', { name: 'Dias e horários disponíveis' }).click();
    await page.getByRole('option', { name: /Amanhã.*08:00/ }).click();
    return 'Ir para pagamento';
  }
  await apertar(page, 'Escolher e agendar entrega');
  await apertar(page, /Entrega agendada/);
  // Goes from the word `Amanhã` up to its parent, so that 08:00 is taken from tomorrow and not
  // from another day.
  await pagina.getByText('Amanhã').locator('..').getByText('08:00').click();
  await apertar(page, 'Confirmar');
  return 'Realizar Pagamento';
};

test('what one device shows is what it buys, though another has changed the cart', async ({ browser, page, loja }) => {
  const { compras } = loja.mundo;
  loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/loja');
  // The first device must have loaded before the phone changes anything, so that it starts from
  // the earlier state of the cart.
  await expect(naFrente(page).getByRole('article').first()).toBeVisible();

  // A new context has its own storage, so this is a separate device and not just another tab. The
  // size selects the narrow layout.
  const telefone = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage();
  await entrar(telefone);
  await telefone.goto('http://localhost/carrinho');
  const maisUm = async () => {
    // The quantity is read from the store before the press and polled until it is one higher.
    // Without that wait, the first device could act before the change exists.
    const antes = compras.carrinhos.do(`cliente ${ANA}`)?.linhas[0]?.quantidade ?? 0;
    await apertar(telefone, 'Aumentar quantidade');
    await expect.poll(() => compras.carrinhos.do(`cliente ${ANA}`)?.linhas[0]?.quantidade).toBe(antes + 1);
  };
  await maisUm();

  const pagina = naFrente(page);
  await page.getByRole('button', { name: 'Carrinho' }).click();
  // The first line went from 2 to 3 on the phone, and the first device must show the price for 3
  // without a reload.
  await expect(pagina.getByText('R$ 15,30').first()).toBeVisible();
  await apertar(page, /Finalizar Compra/);
  await expect(page).toHaveURL('/resumo-compra');
  const comprar = await ateAoBotao(page);
  // Changes the cart at the critical moment, with the delivery chosen and the buying button not
  // yet pressed: the quantity rises to 4 and a new product is added.
  await maisUm();
  compras.incluir({ clienteId: ANA, sessaoId: '' }, 1, [{ mercadoria_id: SABAO, quantidade: 1 }]);
  await apertar(page, comprar);
  await page.getByRole('dialog', { name: 'Seu carrinho mudou!' }).getByRole('button', { name: 'Conferir' }).click();
  await expect(page).toHaveURL('/resumo-compra');
  await expect(pagina.getByText(/Sabão/).first()).toBeVisible();
  // The press on the buying button must have led to the question alone, without opening a
  // purchase.
  expect(compras.aberta(ANA)).toBeUndefined();

  // The cart has changed, so the customer has to choose the delivery again.
  await apertar(page, await ateAoBotao(page));
  await expect(page).toHaveURL('/pagamento');
  // The 4 is 2 + 1 + 1. The array also demands exactly two lines, so the product added from
  // outside must be there once.
  expect(compras.aberta(ANA)?.linhas).toMatchObject([{ quantidade: 4 }, { mercadoria_id: SABAO }]);
  // The test opened this context itself, so it also closes it.
  await telefone.context().close();
});
