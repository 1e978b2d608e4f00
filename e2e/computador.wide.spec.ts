/*
 * Covers behaviour of the wide layout: deleting by keyboard, editing a formatted phone number,
 * scrolling to a missing choice, moving through the shop, and opening links and products in new
 * tabs. The tests use real keys and mouse buttons, since the behaviour depends on focus, caret,
 * modifiers and pointer movement. Deletions are confirmed in the store's own data, the rest in the
 * page.
 */
import { ANA, encherCarrinho, entrar, expect, naFrente, test } from './test.ts';

test('a list and an address can be deleted beside their title, by keyboard', async ({ page, loja }) => {
  const { conta, conteudo } = loja.mundo;
  // A function, not a stored list, so that the titles are read from the store after the deletion.
  const enderecos = () => conta.cadastro(ANA).enderecos.map(({ titulo }) => titulo);
  await entrar(page);
  const pagina = naFrente(page);
  const botao = (name: string) => page.getByRole('button', { name, exact: true });

  await page.goto('/minhas-listas/detalhes/31');
  // `press` focuses the button and sends the key without any click, so the deletion has to work
  // from the keyboard alone.
  await pagina.getByRole('button', { name: 'Excluir' }).press('Enter');
  await botao('Excluir lista!').press('Enter');
  await expect(page).toHaveURL('/minhas-listas');
  // This read happens once, without retrying. The expected URL before it makes the test wait until
  // the app has moved on.
  expect(conteudo.listas.map(({ lista_id }) => lista_id)).not.toContain(31);

  await page.goto('/minha-conta');
  await pagina.getByRole('listitem').filter({ hasText: 'Mãe' }).getByRole('button', { name: 'Alterar' }).click();
  await expect(page).toHaveURL('/minha-conta/endereco');
  await pagina.getByRole('button', { name: 'Excluir' }).press('Enter');
  await botao('Sim').press('Enter');
  await expect(page).toHaveURL('/minha-conta');
  expect(enderecos()).not.toContain('Mãe');
});

test('a mobile number typed over another number keeps the order of its digits', async ({ page }) => {
  await entrar(page);
  await page.goto('/minha-conta/dados-cadastrais');
  const celular = naFrente(page).getByLabel('CELULAR*');
  await expect(celular).toHaveValue('(11) 98765-1001');
  // Each pair is a key that clears the field and the digits then typed. Clearing and retyping
  // alternate over an already formatted value. The last two cases carry a prefix that must
  // disappear: `+5592987654321` loses `+55` and `092987654321` loses the `0`, and both end as
  // `(92) 98765-4321`.
  for (const [tecla, digitado] of [
    ['Delete', '92987654321'],
    ['Backspace', '11912345678'],
    ['Delete', '+5592987654321'],
    ['Backspace', '092987654321'],
  ] as const) {
    await celular.press('ControlOrMeta+a');
    await celular.press(tecla);
    await expect(celular).toHaveValue('');
    // Types key by key, so the formatting runs after every digit and has to keep the caret at the
    // end. `fill` would set the whole text at once and miss a wrong order.
    await celular.pressSequentially(digitado);
    await expect(celular).toHaveValue(digitado.startsWith('11') ? '(11) 91234-5678' : '(92) 98765-4321');
  }

  // Replaces a digit in the middle of the number: the caret must stay in its place.
  await celular.evaluate((campo: HTMLInputElement) => campo.setSelectionRange('(92) 9'.length, '(92) 9'.length));
  // The caret stands at index 6, so Delete removes the 8 after `(92) 9`. Typing 1 there gives
  // 92917654321. Had the caret jumped to the end, the digits would be 92976543211.
  await celular.press('Delete');
  await celular.press('1');
  await expect(celular).toHaveValue('(92) 91765-4321');
});

test('without a slot, the page scrolls to the list of slots', async ({ page, loja }) => {
  // Without a minimum value, the missing slot is what stops the way to the payment.
  loja.ligar({ valor_minimo: 0 });
  encherCarrinho(loja);
  // The low window makes the page taller than the screen, so the list of slots can be scrolled out
  // of view.
  await page.setViewportSize({ width: 1280, height: 500 });
  await entrar(page);
  await page.goto('/entrega-retirada');
  const pagina = naFrente(page);
  await pagina.getByText('Entrega agendada').click();
  const horarios = pagina.getByRole('combobox', { name: 'Dias e horários disponíveis' });
  await expect(horarios).toBeVisible();
  // Scrolls up to the addresses and makes sure the list is out of view. Otherwise the last check
  // would pass without any scrolling by the app.
  await pagina.getByText('Selecione um endereço de entrega:').scrollIntoViewIfNeeded();
  await expect(horarios).not.toBeInViewport();
  await pagina.getByRole('button', { name: 'Ir para pagamento' }).click();
  await page.getByRole('button', { name: 'Escolher e agendar entrega' }).click();
  await expect(horarios).toBeInViewport();
});

test('the shop leads to a search, to the delivery, and to all products of an offer', async ({ page }) => {
  await entrar(page);
  await page.goto('/loja');
  const pagina = naFrente(page);
  await pagina.getByRole('searchbox').fill('leite');
  // Filling the field is enough to start the search: no Enter is pressed.
  await expect(page).toHaveURL(/\/busca\?termo=leite/);
  await expect(pagina.getByRole('article').first()).toContainText(/leite/i);
  await page.goBack();
  await pagina.getByRole('button', { name: 'ver todos' }).first().click();
  await expect(page).toHaveURL(/\/oferta\//);
  await pagina.getByRole('button', { name: 'Voltar' }).click();
  await pagina.getByRole('button', { name: /Rua das Laranjeiras/ }).click();
  await expect(page).toHaveURL('/entrega-retirada');
});

test('a link pressed with Ctrl opens in a new tab, and the page stays', async ({ page, context }) => {
  await entrar(page);
  // Each pair holds a page and the start of the `href` of the links to try on it.
  for (const [endereco, comeco] of [
    ['/ofertas', '/produto/'],
    ['/minhas-listas', '/minhas-listas/detalhes/'],
    ['/receitas', '/receita/'],
  ] as const) {
    await page.goto(endereco);
    const link = naFrente(page).locator(`a[href^="${comeco}"]`).first();
    // The wait starts before the click and is awaited later, because a tab that opened before the
    // listener existed would be missed.
    const aba = context.waitForEvent('page');
    await link.click({ modifiers: ['ControlOrMeta'] });
    // The `href` is a path, which `toHaveURL` resolves against the base URL. The fallback to an
    // empty string is there because `getAttribute` may return null.
    await expect(await aba).toHaveURL((await link.getAttribute('href')) ?? '');
    await expect(page).toHaveURL(endereco);
    await (await aba).close();
  }
});

test('a product’s picture opens in a new tab, and drags its strip of products', async ({ page, context }) => {
  await page.goto('/busca');
  const produto = naFrente(page).getByRole('article').first();
  const aba = context.waitForEvent('page');
  // The middle button is pressed on the card as a whole, not on its link, and must still open the
  // link's address.
  await produto.click({ button: 'middle' });
  await expect(await aba).toHaveURL((await produto.getByRole('link').last().getAttribute('href')) ?? '');
  await (await aba).close();

  const onde = async () => (await produto.boundingBox())?.x ?? 0;
  const antes = await onde();
  await produto.hover();
  await page.mouse.down();
  // `hover` puts the pointer at the centre of the card, and the move ends at its former left edge:
  // a card 200 pixels wide is dragged about 100 to the left. The four steps produce intermediate
  // move events, which a drag needs to be recognised.
  await page.mouse.move(antes, 300, { steps: 4 });
  await page.mouse.up();
  // The position is polled because the strip may still be moving. The margin of 20 pixels rules
  // out a tiny shift.
  await expect.poll(onde).toBeLessThan(antes - 20);
  // Releasing the button after a drag must not count as a click that opens the product.
  await expect(page).toHaveURL('/busca');
});
