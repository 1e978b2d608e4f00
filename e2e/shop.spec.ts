/*
 * Drives the shop's product cards in a browser and checks carts, lists, an offer that loads page
 * by page, layout shifts and cut texts. The cart and list tests press buttons on a card, wait
 * until the page shows the result, and then read the demo store's own data through the `loja`
 * fixture. The same fixture makes chosen requests fail or arrive late. Because the store is reset
 * before each test, the tests can compare its whole content with exact values.
 */
import type { LojaDemo } from '../demo-store/loja.ts';
import { ANA, contarSaltos, entrar, expect, naFrente as pagina, type Page, test } from './test.ts';

/**
 * `first()` is needed because one product can match several cards, and an action on more than one
 * element throws. The locator is looked up anew at each use, so it stays valid after a reload.
 */
const cartao = (page: Page, nome: string) => pagina(page).getByRole('article').filter({ hasText: nome }).first();
const quantidade = (page: Page, nome: string) =>
  cartao(page, nome).getByRole('textbox', { name: 'Quantidade do produto' });
const carrinho = (page: Page) => page.getByRole('button', { name: 'Carrinho', exact: true });

/** Returns the quantity of each product in the demo store's cart. */
const recebido = async (page: Page, { mundo }: LojaDemo) => {
  // The store keys a guest's cart by this session id. After `entrar` the key is `cliente <id>`
  // instead, so this helper is only for tests without a login.
  const sessaoId = await page.evaluate(() => localStorage.getItem('sessao-id'));
  const linhas = mundo.compras.carrinhos.do(`sessao ${sessaoId}`)?.linhas ?? [];
  // A line with product 11108 and quantity 2 becomes `{ '11108': 2 }`. A cart that does not exist
  // and a cart without lines both give `{}`.
  return Object.fromEntries(linhas.map(({ mercadoria_id, quantidade: quantas }) => [mercadoria_id, quantas]));
};

const MORANGO = 'Morango Bandeja 250g';
const MORANGO_ID = 11_108;

test.describe('"+"', () => {
  for (const endereco of ['/loja', '/mais-vendidos']) {
    test(`on ${endereco} puts a product into the cart, where it stays`, async ({ page, loja }) => {
      await page.goto(endereco);
      const morango = cartao(page, MORANGO);
      // `exact` is needed because names match by substring, and the card also has the button
      // "Adicionar à lista".
      await morango.getByRole('button', { name: 'Adicionar', exact: true }).click();
      await morango.getByRole('button', { name: 'Aumentar quantidade' }).click();
      await expect(quantidade(page, MORANGO)).toHaveValue('2');
      await expect(page.getByText('Item adicionado ao carrinho!').first()).toBeVisible();
      // One product with quantity 2 gives "02", so the badge counts pieces, not lines. Waiting for
      // it also matters for the next step: `recebido` reads the store once, without retrying.
      await expect(carrinho(page)).toHaveText('02');
      expect(await recebido(page, loja)).toEqual({ [MORANGO_ID]: 2 });

      // A reload drops what the page holds in memory, so the quantity must come back from what was
      // saved.
      await page.reload();
      await expect(quantidade(page, MORANGO)).toHaveValue('2');
      await expect(carrinho(page)).toHaveText('02');

      // From 2, the first press leads to 1. Only then does the card offer "Remover" in place of
      // the minus button.
      await morango.getByRole('button', { name: 'Diminuir quantidade' }).click();
      await morango.getByRole('button', { name: 'Remover' }).click();
      await expect(carrinho(page)).toHaveText('');
      expect(await recebido(page, loja)).toEqual({});
    });
  }

  test.describe('that the store refuses', () => {
    // Without this, the `lojaNova` fixture would fail the test at its end for the refusals caused
    // below.
    test.use({ recusasEsperadas: ['/carrinhos/atualizar_item'] });

    test('is not counted, also not together with the next press', async ({ page, loja }) => {
      await page.goto('/mais-vendidos');
      const morango = cartao(page, MORANGO);
      // Presses a button while the store answers 500, and returns when the answer has arrived and
      // the store works again.
      const recusado = async (botao: string) => {
        loja.ligar({ falhar: { '/carrinhos/atualizar_item': 500 } });
        // The wait starts before the click, because an answer that came earlier than the wait
        // would be missed.
        const resposta = page.waitForResponse(/atualizar_item/);
        await morango.getByRole('button', { name: botao, exact: true }).click();
        await resposta;
        loja.ligar({ falhar: {} });
      };
      await recusado('Adicionar');
      await expect(carrinho(page)).toHaveText('');
      // The refused press must leave nothing behind: this one has to give 1, and a total of 2
      // would mean that both were sent.
      await morango.getByRole('button', { name: 'Adicionar', exact: true }).click();
      await expect(quantidade(page, MORANGO)).toHaveValue('1');
      // The badge counts only what the store has confirmed. Without this line, the answer to this press could be taken
      // for the answer to the next one.
      await expect(carrinho(page)).toHaveText('01');

      await recusado('Aumentar quantidade');
      // The press asked for 2, so the field has to be back at 1, in step with the store.
      await expect(quantidade(page, MORANGO)).toHaveValue('1');
      await expect(carrinho(page)).toHaveText('01');
      expect(await recebido(page, loja)).toEqual({ [MORANGO_ID]: 1 });
    });
  });

  test('leads a customer without a cart to the choice of a store first', async ({ page, loja }) => {
    await entrar(page);
    await page.goto('/mais-vendidos');
    await cartao(page, MORANGO).getByRole('button', { name: 'Adicionar', exact: true }).click();
    await expect(page).toHaveURL('/entrega-retirada');
    // A logged-in customer's cart is keyed by customer id. The check passes if there is no cart at
    // all, or one without lines.
    expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas ?? []).toEqual([]);
  });
});

test('a product is added to an existing list and to a new list', async ({ page, loja }) => {
  // A function, because the lists must be read after the presses. It gives pairs of list name and
  // quantity, and leaves out lists without the product.
  const doMorango = () =>
    loja.mundo.conteudo.listas
      .filter(({ itens }) => itens.get(MORANGO_ID))
      .map(({ nome, itens }) => [nome, itens.get(MORANGO_ID)]);
  const lista = page.getByRole('dialog');
  await entrar(page);
  await page.goto('/mais-vendidos');
  await cartao(page, MORANGO).getByRole('button', { name: 'Adicionar à lista' }).click();
  await lista.getByRole('button', { name: 'Churrasco da turma' }).click();
  await expect(page.getByText('Item adicionado à lista!')).toBeVisible();
  // The dialog must be gone before the next press on the card, which it could otherwise cover.
  await expect(lista).toBeHidden();

  await cartao(page, MORANGO).getByRole('button', { name: 'Adicionar à lista' }).click();
  await lista.getByRole('button', { name: 'Criar nova lista' }).click();
  await lista.getByRole('textbox').fill('Sobremesas');
  await lista.getByRole('button', { name: 'Confirmar' }).click();
  await expect(lista).toBeHidden();
  expect(doMorango()).toEqual([
    ['Churrasco da turma', 1],
    ['Sobremesas', 1],
  ]);
});

test('an offer shows all its products, page after page, and none twice', async ({ page }) => {
  const paginas: (string | null)[] = [];
  // Listens before the page opens, so that the request for page 1 is recorded too.
  page.on('request', (request) => {
    const url = new URL(request.url());
    if (url.pathname.endsWith('/ofertas/tag/festival-do-sabor/produtos')) paginas.push(url.searchParams.get('page'));
  });
  await page.goto('/oferta/festival-do-sabor');
  const links = pagina(page).locator('article a[href^="/produto/"]');
  // Each round scrolls to the link that is last at that moment, which makes the page load more.
  // The count gets only 50 ms, so that a round with too few links ends quickly and the next one
  // scrolls further.
  await expect(async () => {
    await links.last().scrollIntoViewIfNeeded();
    await expect(links).toHaveCount(300, { timeout: 50 });
  }).toPass({ intervals: [50] });
  const enderecos = await links.evaluateAll((todos) => todos.map((link) => link.getAttribute('href')));
  // The count of 300 would also be reached with repeated products; the set shows that all
  // addresses differ.
  expect(new Set(enderecos).size).toBe(300);
  // The 300 products come in 15 pages of 20. The comparison includes order, so a page that is
  // skipped, repeated or requested early fails.
  expect(paginas).toEqual(Array.from({ length: 15 }, (_, n) => String(n + 1)));
});

// With 150 the best sellers come before the showcases (300) and the banners (600), with 1200 after
// both. Content that arrives late must not push away what is already there.
for (const [quando, demora] of [
  ['first', 150],
  ['last', 1200],
] as const) {
  test(`nothing moves while the home loads, its best sellers ${quando}`, async ({ page, loja }) => {
    // Must come before `goto`, because the measuring script is only installed for later page
    // loads.
    const saltos = await contarSaltos(page);
    loja.ligar({ demorar: { '/banner/': 600, '/vitrines/': 300, '/mais_vendidos': demora } });
    await page.goto('/loja');
    await expect(cartao(page, MORANGO)).toBeVisible();
    // Shifts happen when placeholders are replaced, so the sum is complete only when none is left.
    await expect(pagina(page).locator('qor-card-produto-skeleton, qor-banner-imagem-skeleton')).toHaveCount(0);
    expect(await saltos()).toBeLessThan(0.05);
  });
}

for (const endereco of ['/loja', '/mais-vendidos']) {
  test(`${endereco} has no cut texts at 320 pixels`, async ({ page }) => {
    await page.setViewportSize({ width: 320, height: 844 });
    await page.goto(endereco);
    await expect(cartao(page, MORANGO)).toBeVisible();
    await expect(pagina(page).locator('qor-card-produto-skeleton, qor-banner-imagem-skeleton')).toHaveCount(0);

    // A text may only be cut off if it ends in an ellipsis.
    const cortados = await pagina(page).evaluate((tela) =>
      [...tela.querySelectorAll('article *, h2, button, .qor-page-content')]
        .filter((um) => {
          const { overflowX, textOverflow } = getComputedStyle(um);
          // Both widths are rounded, so one pixel of difference is tolerated: in a box of 100, a
          // content width of 101 passes and 102 is reported. With `visible` overflow the text
          // sticks out, but is not cut.
          return um.scrollWidth > um.clientWidth + 1 && overflowX !== 'visible' && textOverflow !== 'ellipsis';
        })
        .map(({ textContent }) => textContent.trim())
        .filter(Boolean),
    );
    expect(cortados).toEqual([]);
  });
}
