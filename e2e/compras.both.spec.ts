/*
 * Drives the purchase history through a repeat, a return and a cancellation, and checks each
 * result both on the page and in what the demo store holds or receives. Each test sets up the
 * store, logs in, and then works on the front page through `naFrente`. Sheets, dialogs and toasts
 * are looked up on the whole page where they lie outside it. Assertions that read the store are
 * not retried, so they come after a visible sign that the app has finished.
 */
import { ANA, avisar, encherCarrinho, entrar, expect, naFrente, test } from './test.ts';

/**
 * The first two are product ids, compared with `mercadoria_id`. The other three are purchase ids,
 * which the history shows in the button name `Compra <id>`.
 */
const [PAO, GRANOLA, REPETIDA, CANCELAVEL, DEVOLVIVEL] = [9003, 9002, 8702, 8704, 8703];

test('repeating a purchase leaves out what is sold out, and adds the rest once', async ({ page, loja }) => {
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/minha-conta/historico-de-compras');
  await naFrente(page)
    .getByRole('button', { name: `Compra ${REPETIDA}` })
    .click();
  await naFrente(page).getByRole('button', { name: 'Repetir Compra' }).click();
  await page.getByRole('button', { name: 'Repetir a compra' }).click();
  const indisponivel = page.getByRole('dialog', { name: 'Produto Indisponível' });
  // Declining here refuses a substitute for the missing product, not the whole repetition: the
  // remaining products must still reach the cart.
  await indisponivel.getByRole('button', { name: 'Não, obrigado!' }).click();
  await expect(page.getByText('Itens adicionados ao carrinho!')).toBeVisible();
  // `toMatchObject` on an array also compares its length. A third line, whether for the sold-out
  // product or a second one for the bread, would fail here, and so would a doubled quantity.
  expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas).toMatchObject([
    { mercadoria_id: PAO, quantidade: 2 },
    { mercadoria_id: GRANOLA, quantidade: 1 },
  ]);
});

test('a return is requested with all its data, and appears in the history', async ({ page, loja }) => {
  await entrar(page);
  const pagina = naFrente(page);
  // A string name matches any button containing it, so several can match. `first()` avoids the
  // strict-mode error that a click on more than one element would raise.
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  const folha = page.locator('qor-selecionar-motivo');
  // Fills in the sheet for one product: reason, one unit less, continue. The option is sought on
  // the whole page because the open list lies outside the sheet. Waiting until the sheet is hidden
  // keeps the next press from landing while it still covers the form.
  const devolver = async (produto: string, motivo: string) => {
    await apertar(produto);
    await folha.getByRole('combobox').click();
    await page.getByRole('option', { name: motivo }).click();
    await folha.getByRole('button', { name: 'Diminuir quantidade' }).click();
    await folha.getByRole('button', { name: 'Continuar' }).click();
    await expect(folha).toBeHidden();
  };

  const formulario = `/minha-conta/pedidos/solicitar-troca-ou-devolucao/${DEVOLVIVEL}`;
  await page.goto('/minha-conta/historico-de-compras');
  // The history has to be on screen before the event is sent, so that the app is running when the
  // link arrives.
  await expect(pagina.getByRole('button', { name: `Compra ${DEVOLVIVEL}` }).first()).toBeVisible();
  await avisar(page, 'appUrlOpen', { url: `https://mercado-demo.example${formulario}` });
  await apertar(/^Devolução/);
  await apertar('Avançar');
  await apertar('Pão Francês');
  await expect(folha.getByRole('combobox')).toBeVisible();
  await page.goBack(); // closes the sheet, and leaves the form on its second step
  await expect(folha).toBeHidden();
  await devolver('Pão Francês', 'Produto com defeito');
  await devolver('Granola Artesanal a Granel', 'Desisti da compra');
  await apertar('Avançar');
  await expect(pagina.getByRole('button', { name: 'Confirmar' })).toBeVisible();
  // Going back from the last step and forward again, without choosing the products a second time,
  // checks that the form keeps what was entered.
  await page.goBack();
  await apertar('Avançar');
  // Confirming with the last fields still empty must show the required-field message and send
  // nothing. The count of new purchases at the end would reveal a return created here.
  await apertar('Confirmar');
  await expect(pagina.getByText('Campo obrigatório').first()).toBeVisible();

  await pagina.getByRole('textbox', { name: 'Observação' }).fill('Veio aberto');
  await pagina.getByRole('combobox').click();
  await page.getByRole('option', { name: 'Estorno do valor pago' }).click();
  await apertar('Confirmar');
  await expect(page.getByText('Solicitação enviada com sucesso!')).toBeVisible();
  await expect(page).toHaveURL('/minha-conta/historico-de-compras');
  await pagina.getByText('Trocas e Devoluções', { exact: true }).click();
  await expect(pagina.getByRole('heading', { name: 'Em andamento' })).toBeVisible();
  // Ids above 8800 select what was created during the test. The one-element array demands exactly
  // one new record, although `Confirmar` was pressed twice.
  expect(loja.mundo.compras.todas.filter(({ id }) => id > 8800)).toMatchObject([{ tipo_compra: 'D' }]);
});

test('a cancelled purchase is shown as cancelled on every page', async ({ page }) => {
  let pedidos = 0;
  // Counts the cancellation requests. A cross-origin call may be preceded by an OPTIONS preflight
  // to the same URL, so that method is left out: one preflight and one real request add 0 + 1 = 1.
  // `void` discards the value of the assignment.
  page.on(
    'request',
    (request) => void (pedidos += Number(/compras\/delete/.test(request.url()) && request.method() !== 'OPTIONS')),
  );
  await entrar(page);
  const pagina = naFrente(page);
  await page.goto('/minha-conta/historico-de-compras');
  const cartao = pagina.getByRole('button', { name: `Compra ${CANCELAVEL}` });
  await expect(cartao).toContainText('Aguardando atendimento');
  await cartao.click();
  await pagina.getByRole('button', { name: 'Mais opções' }).click();
  await page.getByRole('button', { name: 'Cancelar compra' }).click();
  await page.getByRole('textbox').fill('Desisti');
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect(page.getByText('Compra cancelada com sucesso!')).toBeVisible();
  await expect(pagina.getByText('Aguardando atendimento')).toBeHidden();
  // One press must send one request. The count is read after the success message, when the request
  // has already been answered.
  expect(pedidos).toBe(1);
  await page.goBack();
  // The locator is resolved anew on each use, so it finds the card on the page returned to. The
  // list was loaded before the cancellation and must still show the new state.
  await expect(cartao).toContainText('Cancelada');
});
