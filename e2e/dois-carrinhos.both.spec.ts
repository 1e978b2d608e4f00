/*
 * Builds a conflict between two carts: the customer's old one in the store and a new one filled as
 * a visitor on the device. After the login the app asks which to keep. Each case settles the
 * question its own way and then follows the chosen cart through cart page, summary and purchase.
 * Expected texts come from the store's summary of that cart, not from fixed numbers.
 */
import { ANA, expect, isLarga, naFrente, type Page, test } from './test.ts';

const [CENTRO, CESTA] = [1, 9001];

const entrarPeloMenu = async (page: Page) => {
  const pagina = naFrente(page);
  const biometria = page.getByRole('dialog', { name: 'Login com biometria' });
  // Playwright runs this handler whenever the dialog is in the way of an action, so the login
  // needs no fixed point at which to expect it.
  await page.addLocatorHandler(biometria, async () => {
    const nao = biometria.getByRole('button', { name: 'Não' });
    // The dialog may vanish while the click is being tried. A failed click is accepted only if the
    // dialog is then hidden; otherwise the test fails.
    await nao.click({ timeout: 10_000 }).catch(() => expect(biometria).toBeHidden());
  });
  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await pagina.getByRole('button', { name: 'Já tenho uma conta' }).click();
  await pagina.getByRole('textbox').first().fill('ana@mercado-demo.example');
  await pagina.getByRole('textbox').last().fill('segredo1');
  await pagina.getByRole('button', { name: 'Entrar', exact: true }).click();
};

const comprar = async (page: Page) => {
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  // Both branches end on the payment page, but the narrow layout chooses a slot and confirms it,
  // while the wide one picks it from a list on the delivery page.
  if (!isLarga(page)) {
    await apertar('Escolher e agendar entrega');
    await apertar(/Entrega agendada/);
    await pagina.getByText('Amanhã').locator('..').getByText('08:00').click();
    await apertar('Confirmar');
    await apertar(/Realizar Pagamento/);
  } else {
    await apertar('Finalizar Compra');
    await apertar('Ver mais entregas');
    await apertar(/^Entrega agendada/);
    await pagina.getByLabel('Dias e horários disponíveis').click();
    // The last slot is taken, whatever its time, so the test does not depend on the hours on
    // offer.
    await page.getByRole('option').last().click();
    await apertar('Ir para pagamento');
  }
  await expect(page).toHaveURL('/pagamento');
};

// Declares one test per pair: the button pressed in the question, and the cart that must remain.
for (const [escolha, fica] of [
  ['Excluir', 'o novo'],
  ['Ver itens do carrinho antigo', 'o antigo'],
] as const) {
  test(`of two carts, the chosen cart is shown and bought: ${fica}`, async ({ page, loja }) => {
    loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
    const { carrinhos } = loja.mundo.compras;
    // Stored under the customer's key before anyone logs in, so it becomes known to the app only
    // after the login.
    const antigo = carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 3 }]);
    const pagina = naFrente(page);
    const pergunta = page.getByRole('dialog').filter({ hasText: 'já havia um carrinho' });

    await page.goto('/ofertas');
    await pagina.getByRole('article').first().getByRole('button', { name: 'Adicionar', exact: true }).click();
    await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
    // A visitor's cart is filed under the session id that the app keeps in `localStorage`, so the
    // test needs that id to find it.
    const sessaoId = await page.evaluate(() => localStorage.getItem('sessao-id'));
    // The fallback gives `novo` a definite type. If no visitor's cart exists, it becomes the old
    // one and the next line fails.
    const novo = carrinhos.do(`sessao ${sessaoId}`) ?? antigo;
    expect(novo).not.toBe(antigo);
    await entrarPeloMenu(page);

    // Looking at the old cart and going back must decide nothing: the question has to return, and
    // its answer then counts.
    await pergunta.getByRole('button', { name: 'Ver itens do carrinho antigo' }).click();
    await expect(pagina.getByRole('button', { name: 'Manter Carrinho' })).toBeVisible();
    await page.goBack();
    await pergunta.getByRole('button', { name: escolha, exact: true }).click();
    // Keeping the old cart takes two more presses, on the page and then in a dialog whose button
    // differs by a small c.
    if (fica === 'o antigo') {
      await pagina.getByRole('button', { name: 'Manter Carrinho' }).click();
      await page.getByRole('dialog').getByRole('button', { name: 'Manter carrinho' }).click();
    }
    const escolhido = fica === 'o novo' ? novo : antigo;
    // `toBe` compares identity, so the customer's cart must be the chosen object itself, not a
    // merged one with similar lines. It is polled because the store learns of the choice a little
    // after the click.
    await expect.poll(() => carrinhos.do(`cliente ${ANA}`)).toBe(escolhido);
    const { preco, quantidade, itens } = carrinhos.resumo(escolhido);
    // Writes the price with two decimals and a comma: 12.5 becomes `R$ 12,50`.
    const total = `R$ ${preco.toFixed(2).replace('.', ',')}`;

    await expect(page).toHaveURL(/\/(home|loja|menu)/);
    await page.getByRole('button', { name: /^Carrinho/ }).click();
    await expect(pagina).toContainText(itens[0]?.descricao ?? '');
    // With `useInnerText` the text is compared as rendered, which leaves out what is hidden by
    // styles.
    await expect(pagina).toContainText(total, { useInnerText: true });
    // The quantity of the whole cart equals that of its single line, since each of the two carts
    // holds one product.
    await expect(pagina.getByRole('textbox', { name: 'Quantidade do produto' })).toHaveValue(String(quantidade));
    await pagina
      .getByRole('button', { name: /Finalizar Compra/ })
      .first()
      .click();
    await expect(page).toHaveURL('/resumo-compra');
    await expect(pagina).toContainText(total, { useInnerText: true });

    await comprar(page);
    const compradas = loja.mundo.compras.aberta(ANA)?.linhas;
    // Compares id and quantity pairs in order, so a line of the rejected cart mixed into the
    // purchase would fail.
    expect(compradas?.map((um) => [um.mercadoria_id, um.quantidade])).toEqual(
      itens.map((um) => [um.mercadoria_id, um.quantidade]),
    );
  });
}
