/*
 * Works through the wide layout of the summary: changes, notes and removals in the cart, then the
 * delivery and the store's questions up to the payment. The test keeps the cart object that the
 * store itself works on, so it can compare the page with the saved state at any time. Expected
 * prices are not written out, but derived from the price at the start, `antes`, plus or minus one
 * piece of soap at 32,90. A short second test enters the same page through the login.
 */
import { ANA, encherCarrinho, entrar, expect, naFrente, test } from './test.ts';

const [PAO, SABAO, COMBO, FRUTA] = [9003, 9007, 9500, 11_105];

test.use({ recusasEsperadas: ['/carrinhos/atualizar_item'] });

test('the summary shows the cart in columns, the delivery and the questions', async ({ page, loja }) => {
  const { compras } = loja.mundo;
  // The ids 11105 to 11113. With the combo, the soap and the bread, the cart has 12 lines.
  const frutas = Array.from({ length: 9 }, (_, n) => FRUTA + n);
  const carrinho = compras.carrinhos.criar(`cliente ${ANA}`, 1, [
    { mercadoria_id: COMBO, quantidade: 1, tipo: 2 },
    ...[SABAO, PAO, ...frutas].map((mercadoria_id) => ({ mercadoria_id, quantidade: 1 })),
  ]);
  await entrar(page);
  const pagina = naFrente(page);
  const linha = (texto: string) => pagina.locator('qor-card-produto-lista-wide').filter({ hasText: texto });
  const cobranca = pagina.locator('qor-card-detalhes-cobranca');
  const custa = (valor: number) =>
    expect(cobranca).toContainText(`Compra R$ ${valor.toFixed(2).replace('.', ',')}`, { useInnerText: true });

  await page.goto('/resumo-compra');
  const antes = compras.carrinhos.resumo(carrinho).preco;
  await custa(antes);
  const sabao = linha('Sabão Líquido');
  await expect(sabao.getByRole('img')).toHaveAttribute('src', /^http.+lotion-bottle/);

  await sabao.getByRole('button', { name: 'Aumentar quantidade' }).click();
  // Two pieces: 2 × 32,90 = 65,80.
  await expect(sabao).toContainText('R$ 65,80');
  await custa(antes + 32.9);
  // The page shows the new count at once: wait until the store has saved it, too.
  await expect.poll(() => carrinho.linhas.find((um) => um.mercadoria_id === SABAO)?.quantidade).toBe(2);
  // From here on the store refuses changes of a quantity. Switched on any earlier, it could have
  // hit the first increase, which is still to succeed.
  loja.ligar({ falhar: { '/carrinhos/atualizar_item': 422 } });
  await sabao.getByRole('button', { name: 'Aumentar quantidade' }).click();
  await expect(page.getByText('Falha encenada')).toBeVisible();
  // The refused third piece is taken back: the count returns to the 2 that the store has saved,
  // and the sum stays at two pieces.
  await expect(sabao.getByRole('textbox')).toHaveValue('2');
  await custa(antes + 32.9);
  loja.ligar({ falhar: {} });

  await linha('Pão Francês').getByRole('button', { name: 'Adicionar Observação' }).click();
  const observacao = page.getByRole('dialog').getByRole('textbox');
  // The keyboard types into whatever has the focus, so the dialog must have put it in the field by
  // itself.
  await expect(observacao).toBeFocused();
  await page.keyboard.type('Bem assado');
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect(linha('Pão Francês')).toContainText('Bem assado');

  await sabao.getByRole('button', { name: 'Remover' }).click();
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  await expect(sabao).toBeHidden();
  // `antes` included one piece of soap. The line now leaves with both of its pieces: antes + 32,90
  // - 65,80.
  await custa(antes - 32.9);

  // Pressing a department scrolls its heading to right below the column titles.
  await pagina.getByText('Hortifrúti').first().click();
  const distancia = async () => {
    const [titulo, cabecalho] = await Promise.all([
      pagina.getByRole('heading', { name: 'Hortifrúti' }).boundingBox(),
      pagina.locator('.cabecalho').boundingBox(),
    ]);
    // The gap between the bottom of the titles and the top of the heading: 0 when they touch,
    // negative when the heading is hidden behind them.
    return (titulo?.y ?? 0) - (cabecalho ? cabecalho.y + cabecalho.height : 0);
  };
  // Polled, because the scroll takes time, and with a tolerance of less than 3 pixels in either
  // direction.
  await expect.poll(async () => Math.abs(await distancia())).toBeLessThan(3);

  await pagina.getByRole('button', { name: 'Finalizar Compra' }).click();
  await expect(page).toHaveURL('/entrega-retirada?isFromResumoCompra=true');
  await pagina.getByText('Entrega agendada').click();
  await pagina.getByRole('combobox', { name: 'Dias e horários disponíveis' }).click();
  await page.getByRole('option', { name: /Amanhã.*08:00/ }).click();
  await pagina.getByRole('button', { name: 'Ir para pagamento' }).click();
  const perguntas = page.locator('qor-modal-perguntas');
  await perguntas.getByText('Sim', { exact: true }).click();
  const texto = perguntas.getByRole('textbox');
  await texto.fill('Portão azul');
  // With the questions still open, the store must not have a purchase yet.
  expect(compras.aberta(ANA)).toBeUndefined();

  // Starts listening before the key is pressed, as a request that has already left would be
  // missed.
  const respostas = page.waitForRequest(/respostas\/adicionar/);
  await texto.press('Enter');
  // Arrays are compared by order and length, so exactly these two answers must be sent, in the
  // order of the questions.
  expect((await respostas).postDataJSON()).toMatchObject([{ resposta: 'Sim' }, { resposta: 'Portão azul' }]);
  await expect(page).toHaveURL('/pagamento');
});

test('after a login, the summary is complete, with its breadcrumb', async ({ page, loja }) => {
  loja.ligar({ parametros: { pin_ativo: false } });
  // Filled before the page opens, since a customer with an empty cart is sent away from the
  // summary.
  encherCarrinho(loja);
  await page.goto('/resumo-compra');
  const campos = naFrente(page).getByRole('textbox');
  await campos.first().fill('ana@mercado-demo.example');
  await campos.last().fill('segredo1');
  await naFrente(page).getByRole('button', { name: 'Entrar', exact: true }).click();
  // The login was shown in place of the summary and has to lead back to it.
  await expect(page).toHaveURL('/resumo-compra');
  await expect(naFrente(page).locator('qor-breadcrumb')).toContainText('Carrinho');
});
