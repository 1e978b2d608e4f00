/*
 * Tries to make the shop charge twice, or charge a wrong sum, on phones and on wide screens:
 * through lost answers, a step back during loading, a second tab, and a coupon that expires. The
 * helpers hide the different paths of the two layouts: comprar leads from the cart to /pagamento,
 * escolher picks the form of payment, mostrado reads the sum and pagar presses the last button.
 * The proof is then taken from the purchases and carts in the demo store.
 */
import { abrirCompra, ANA, entrar, expect, isLarga, naFrente, type Page, test } from './test.ts';

const DONO = `cliente ${ANA}`;
const PAO = 9003;

const apertar = (page: Page, nome: string | RegExp) =>
  naFrente(page).getByRole('button', { name: nome }).first().click();

/**
 * Needs a filled cart and a logged-in customer. Both branches pick the 08:00 slot of tomorrow and
 * end with the press that turns the cart into a purchase; the caller waits for /pagamento.
 */
const comprar = async (page: Page) => {
  const pagina = naFrente(page);
  if (isLarga(page)) {
    await page.goto('/entrega-retirada?isFromResumoCompra=true');
    await pagina.getByText('Entrega agendada').click();
    await pagina.getByRole('combobox', { name: 'Dias e horários disponíveis' }).click();
    await page.getByRole('option', { name: /Amanhã.*08:00/ }).click();
    return apertar(page, 'Ir para pagamento');
  }
  await page.goto('/resumo-compra');
  await apertar(page, 'Escolher e agendar entrega');
  await apertar(page, /Entrega agendada/);
  // The same hour can appear under other days, so the search starts from the parent element of
  // "Amanhã".
  await pagina.getByText('Amanhã').locator('..').getByText('08:00').click();
  await apertar(page, 'Confirmar');
  await apertar(page, 'Realizar Pagamento');
};

const escolher = async (page: Page, forma: RegExp, naEntrega = false) => {
  // A phone chooses on a separate page. The button that leads there is called "Alterar" once a
  // form has been chosen, hence the two names.
  if (!isLarga(page)) await apertar(page, /^(Alterar|Escolher uma forma de pagamento)$/);
  if (naEntrega) await apertar(page, /Pagar na Entrega/i);
  await apertar(page, forma);
  if (!isLarga(page)) await apertar(page, 'Confirmar');
};
const pagar = (page: Page) => apertar(page, isLarga(page) ? 'Concluir Compra' : 'Finalizar Compra');

/**
 * Gives the shown total as a number: "Total R$ 1.234,56" becomes "1234,56" and then 1234.56;
 * without a match it is 0. Call it after a form of payment with a discount has been chosen, or the
 * wait below runs out.
 */
const mostrado = async (page: Page) => {
  const cobranca = naFrente(page).locator('qor-card-detalhes-cobranca');
  await expect(cobranca).toContainText('Descontos'); // wait for the discount of the chosen payment method
  const [total = ''] = /Total[\s\S]*?R\$\s*[\d.,]+/.exec(await cobranca.innerText()) ?? [];
  return Number(total.replace(/[^\d,]/g, '').replace(',', '.'));
};

// The store refuses requests for a purchase that was turned back into a cart: these refusals are allowed.
test.use({ recusasEsperadas: ['/loja/compra/'] });
test.beforeEach(({ loja }) => loja.ligar({ sem_perguntas: true, valor_minimo: 0 }));

test('one cart becomes one purchase with one payment, even if no change gets an answer', async ({ page, loja }) => {
  const { compras } = loja.mundo;
  // The demo store may already hold purchases, so the test counts them first and later looks at
  // the additional ones.
  const jaHavia = compras.todas.length;
  compras.carrinhos.criar(DONO, 1, [{ mercadoria_id: PAO, quantidade: 2 }]);
  // Loses the answers to the requests that make the purchase, turn it back into a cart and pay.
  // The app can't tell from silence whether a change was made, so it must not make the same one
  // twice.
  loja.ligar({
    perder: { 'POST /compras/add': true, '/continuar-comprando': true, '/compras/processo': true },
  });
  await entrar(page);

  await comprar(page);
  await expect(page).toHaveURL('/pagamento');
  await apertar(page, isLarga(page) ? 'Continuar comprando' : 'Voltar');
  await page.getByRole('button', { name: 'Sim, desejo voltar!' }).click();
  await expect(page).toHaveURL(isLarga(page) ? '/loja' : '/resumo-compra');
  // Going back must restore the cart with its quantity: 2, not 4 after a repeated request and not
  // an empty cart.
  expect(compras.carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id: PAO, quantidade: 2 }]);

  await comprar(page);
  await expect(page).toHaveURL('/pagamento');
  await escolher(page, /^Débito na/, true);
  const total = await mostrado(page);
  await pagar(page);
  await expect(page).toHaveURL(/compra-finalizada/);
  // New purchases stand at the front of the list: with 3 before and 4 now, slice(0, 1) takes the
  // new one.
  const novas = compras.todas.slice(0, compras.todas.length - jaHavia);
  expect(novas).toMatchObject([{ compra_pagamentos: [{ valor: total, forma_pagamento: { id: 31 } }] }]);
  expect(compras.carrinhos.do(DONO)).toBeUndefined();
});

test('"Compra Finalizada" opens even if the customer goes back while its code loads', async ({ page, loja }) => {
  let chegar: (() => void) | undefined;
  await page.route('**/compra-resumo-final.container*.js', async (route) => {
    // Holds the script back until the test calls chegar, which makes the slow load exact instead
    // of a matter of timing.
    await new Promise<void>((resolve) => (chegar = resolve));
    await route.continue();
  });
  loja.mundo.compras.carrinhos.criar(DONO, 1, [{ mercadoria_id: PAO, quantidade: 2 }]);
  await entrar(page);
  await comprar(page);
  await expect(page).toHaveURL('/pagamento');
  await escolher(page, /^Débito na/, true);
  await pagar(page);
  // Once chegar is set, the app has asked for the code of the final page. Going back earlier would
  // test another moment; letting the script through before the step back would end the wait too
  // soon.
  await expect.poll(() => chegar).toBeDefined();
  await page.goBack();
  chegar?.();
  await expect(page).toHaveURL(/compra-finalizada/);
  await expect(naFrente(page).getByText('Pão Francês').first()).toBeVisible();
});

test('while a PIX code is open, every tab shows it, and no other payment is possible', async ({
  page,
  loja,
  context,
}) => {
  // Besides staying unpaid, the code can't be cancelled: the demo store refuses, and the customer
  // must be sent back to the same code.
  loja.ligar({ nunca_paga: true, cancelamento_recusado: true });
  abrirCompra(loja);
  await entrar(page);
  const outra = await context.newPage();
  await entrar(outra);
  await outra.goto('/pagamento');
  // The second tab has a debit payment ready before the code exists, so it must notice the code
  // and give up its own choice.
  await escolher(outra, /^Débito na/, true);
  await page.goto('/pagamento');
  if (isLarga(page)) await apertar(page, 'Carteira digital');
  await escolher(page, /^PIX/);
  const total = await mostrado(page);
  await pagar(page);
  await expect(page).toHaveURL('/pagamento/carteira-digital');
  await expect(outra).toHaveURL('/pagamento/carteira-digital'); // the other tab opens this page without a press
  await expect(naFrente(outra).getByRole('timer')).toContainText('Termina em');

  await apertar(page, 'Cancelar pagamento');
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  await expect(page.getByText('O pagamento já foi feito.')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/pagamento/carteira-digital');
  await page.goto('/pagamento/forma-pagamento');
  await expect(page).toHaveURL('/pagamento/carteira-digital');

  // The question about cancelling stays open on purpose while the payment comes in. It must not
  // remain above the final page, which the count of dialogs checks.
  await apertar(page, 'Cancelar pagamento');
  const [compra] = loja.mundo.compras.todas;
  if (compra) compra.consultas = 2;
  loja.ligar({ nunca_paga: false });
  await expect(page).toHaveURL(/compra-finalizada/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The one payment is the PIX with the sum shown, although the other tab had chosen debit.
  expect(compra?.compra_pagamentos).toMatchObject([{ valor: total, forma_pagamento: { id: 26 } }]);
});

test.describe('a coupon and a slot that are gone before the payment', () => {
  test.use({ recusasEsperadas: ['/compras/processo'] });

  test('are reported, and the customer pays the sum that is shown then', async ({ page, loja }) => {
    abrirCompra(loja);
    await entrar(page);
    await page.goto('/pagamento');
    await escolher(page, /^Débito na/, true);
    // On a phone the coupons have a page of their own; on a wide screen they are already part of
    // this one.
    if (!isLarga(page)) await apertar(page, 'Selecionar cupom de desconto');
    await naFrente(page).getByText('Produto em falta').last().click();
    if (!isLarga(page)) await apertar(page, 'Voltar');
    const comCupom = await mostrado(page);
    const [cupom] = loja.mundo.compras.caixa.cupons;
    // Coupon and slot are lost after the customer has seen the sum, so the app learns of it only
    // from the refused payment.
    if (cupom) cupom.utilizado = true;
    loja.ligar({ horario_expirado: true });
    await pagar(page);
    await page.getByRole('button', { name: 'Ok', exact: true }).click();
    await expect(page).toHaveURL('/entrega-retirada/alterar-horario');
    await naFrente(page).getByText('08:00').first().click();
    await apertar(page, 'Confirmar');
    await expect(page).toHaveURL('/pagamento');

    const total = await mostrado(page);
    // Without the coupon the sum must go up. The payment is then compared with this new sum, not
    // with the one shown at first.
    expect(total).toBeGreaterThan(comCupom);
    await pagar(page);
    await expect(page).toHaveURL(/compra-finalizada/);
    expect(loja.mundo.compras.todas[0]?.compra_pagamentos).toMatchObject([{ valor: total }]);
  });
});
