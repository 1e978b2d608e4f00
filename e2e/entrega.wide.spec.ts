/*
 * Covers the delivery page where a choice stays open until the customer settles it: an address
 * served by two stores, or a store that is marked but not confirmed. The tests prepare the demo
 * store through `loja` before they open a page, act in the browser, and then read carts, purchases
 * and addresses straight from `loja.mundo`. Changes made to that state before the login are what
 * the pages later load, so this order matters.
 */
import { ANA, encherCarrinho, entrar, expect, naFrente, test } from './test.ts';

test('the first "+" is sent once, after the customer has chosen a store', async ({ page, loja }) => {
  const enviados: string[] = [];
  // Has to listen before the first press. It records the method of each matching request, and the
  // array is emptied at the start of both rounds, so that a request of the first round is not
  // counted in the second.
  page.on('request', (request) => {
    if (request.url().includes('/atualizar_item')) enviados.push(request.method());
  });
  // A function, because the cart changes during the test and `expect.poll` has to read it anew. A
  // cart that does not exist yet counts as 0 lines.
  const carrinho = () => loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas.length ?? 0;
  // Makes "Praia" the main address: two stores deliver there.
  for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.titulo === 'Praia';
  await entrar(page);
  const pagina = naFrente(page);
  const produto = pagina.getByRole('article').first();

  await page.goto('/loja');
  // The second round starts from an emptied cart and must ask for the store again. The name of the
  // round is passed to `expect` below, so a failure tells which one broke.
  for (const visita of ['first', 'second']) {
    enviados.length = 0;
    await produto.getByRole('button', { name: 'Adicionar', exact: true }).click();
    await expect(pagina.getByText('Comprando na loja:'), visita).toBeVisible();
    // Checked once, without polling: while the question is open, the product must not be in the
    // cart yet.
    expect(carrinho()).toBe(0);
    await pagina.getByRole('button', { name: 'Continuar comprando' }).click();
    await expect(page).toHaveURL('/loja');
    await expect.poll(carrinho).toBe(1);
    // Requests with other methods go to the same path filter, so only POST is counted. Two entries
    // here would mean that the product was sent twice, even if the cart shows one line.
    expect(enviados.filter((metodo) => metodo === 'POST')).toHaveLength(1);
    await produto.getByRole('button', { name: 'Remover' }).click();
    await expect.poll(carrinho).toBe(0);
  }
});

test('a purchase uses an address that was added on the delivery page, and the chosen day', async ({ page, loja }) => {
  loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
  const { compras, conta } = loja.mundo;
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  const digitar = (rotulo: string, texto: string) => pagina.getByLabel(rotulo, { exact: true }).fill(texto);
  const barraca = pagina.locator('qor-selectable-card', { hasText: 'Barraca' });

  // Only one store delivers to the chosen address, so the product goes into the cart without a question.
  await page.goto('/ofertas');
  await apertar('Adicionar');
  await expect.poll(() => compras.carrinhos.do(`cliente ${ANA}`)?.linhas.length).toBe(1);
  await expect(page).toHaveURL('/ofertas');

  await page.goto('/entrega-retirada');
  await apertar('Novo endereço');
  await digitar('CEP*', '03003000');
  await expect(pagina.getByLabel('RUA*')).toHaveValue('Rua da Praia');
  await digitar('NÚMERO*', '7');
  await digitar('APELIDO PARA O ENDEREÇO*', 'Barraca');
  await apertar('Salvar');
  await apertar('Ver mais endereços salvos');
  await barraca.getByRole('button', { name: 'Editar' }).click();
  await expect(pagina.getByLabel('NÚMERO*')).toHaveValue('7');
  // After a reload the form can't rely on what the page had in memory: the 7 has to be found again
  // for the address being edited.
  await page.reload();
  await expect(pagina.getByLabel('NÚMERO*')).toHaveValue('7');
  await digitar('NÚMERO*', '8');
  await apertar('Salvar');
  await apertar('Ver mais endereços salvos');
  await barraca.getByText('Rua da Praia, 8').click();

  // Two stores deliver to the marked address: it is only used once the customer has chosen one of these stores.
  await expect(pagina.getByRole('button', { name: 'Ver mais lojas' }).first()).toBeVisible();
  // This first press must lead to the question about the store, not to the payment. The same
  // button is pressed again at the end, when store and time are settled.
  await apertar('Ir para pagamento');
  await page.getByRole('button', { name: 'Selecionar loja' }).click();
  await apertar(/^Loja Centro/);
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  await apertar('Ver mais entregas');
  await expect(pagina.getByRole('button', { name: /^Entrega noturna Indisponível/ })).toBeDisabled();
  await apertar(/^Entrega agendada/);
  await pagina.getByLabel('Dias e horários disponíveis').click();
  const dia = page.getByRole('option').last();
  // Reads the text before the click, since the option may be gone once the list has closed.
  const escolhido = await dia.innerText();
  await dia.click();
  await apertar('Ir para pagamento');
  await expect(page).toHaveURL('/pagamento');

  const [compra] = compras.todas;
  expect(compra?.endereco).toMatchObject({ titulo: 'Barraca', numero: '8' });
  // Compares the day by number: a date that ends in "07" gives "07", then 7, so the chosen option
  // must contain ", 7 ". The comma and the space keep 7 from matching 17. Without a date the
  // number is NaN and the check fails.
  expect(escolhido).toContain(`, ${Number(compra?.tipo_entrega?.horario_selecionado?.date?.slice(-2))} `);
  // Editing the number from 7 to 8 must change the saved address, not leave a second "Barraca"
  // beside it.
  expect(conta.cadastro(ANA).enderecos.filter(({ titulo }) => titulo === 'Barraca')).toHaveLength(1);
});

test('a store that is marked but not confirmed is asked about again, or forgotten', async ({ page, loja }) => {
  for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.titulo === 'Praia';
  encherCarrinho(loja);
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  const dialogo = page.getByRole('dialog');
  // Waits until the dialog is gone, so that the next press reaches the page and a later
  // `responder` can't find the old dialog.
  const responder = async (nome: string) => {
    await dialogo.getByRole('button', { name: nome, exact: true }).click();
    await expect(dialogo).toHaveCount(0);
  };
  const marcados = pagina.locator('qor-selectable-card').getByRole('button', { pressed: true });

  await page.goto('/entrega-retirada');
  // An array makes `toHaveText` check number and order too: exactly one pressed address, followed
  // by exactly one pressed store.
  await expect(marcados).toHaveText([/Praia/, /Loja Centro/]);
  await apertar('Ver mais lojas');
  await apertar(/^Loja Norte/);
  await responder('Fechar');
  await expect(marcados).toHaveText([/Praia/, /Loja Norte/]);
  await apertar('Ir para pagamento');
  // "Fechar" above kept Loja Norte marked, but "Cancelar" drops the mark and Loja Centro is
  // pressed again.
  await responder('Cancelar');
  await expect(marcados).toHaveText([/Praia/, /Loja Centro/]);

  // Only Loja Norte delivers to "Trabalho".
  await apertar(/^Trabalho/);
  await responder('Fechar');
  await apertar('Novo endereço');
  // Opening the form for a new address and leaving it is enough to forget "Trabalho": the earlier
  // pair is marked again, and no question follows.
  await apertar('Cancelar');
  await expect(marcados).toHaveText([/Praia/, /Loja Centro/]);
  await expect(dialogo).toHaveCount(0);
});

test('a store that is chosen by keyboard keeps the focus while the choice is saved', async ({ page, loja }) => {
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/entrega-retirada');
  const pagina = naFrente(page);
  await pagina.getByRole('button', { name: 'Retirar na loja' }).press('Enter');
  const escolha = pagina.getByRole('button', { name: /^Loja Centro/ });
  await escolha.press('Space');
  await expect(escolha).toHaveAttribute('aria-pressed', 'true');
  // The focus is checked only after this button has appeared. Checked right after the key press,
  // it would pass even if a later update of the page took the focus away.
  await expect(pagina.getByRole('button', { name: /^Retirada / })).toBeVisible();
  await expect(escolha).toBeFocused();
});
