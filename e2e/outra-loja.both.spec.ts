/*
 * Checks that prices, cart and messages follow the right store when that is not Loja Centro. Each
 * test first sets up the demo store in memory, then logs in and walks through the pages. Expected
 * prices come from the same catalogue that the demo store holds, so no price is written down here.
 * Phones and wide screens take different steps to the same result.
 */
import type { LojaDemo } from '../demo-store/loja.ts';
import { ANA, encherCarrinho, entrar, expect, ir, isLarga, naFrente, type Page, test } from './test.ts';

const [CENTRO, NORTE, PAO] = [1, 2, 9003];

const apertar = (page: Page, nome: string | RegExp) =>
  naFrente(page).getByRole('button', { name: nome }).filter({ visible: true }).first().click();

/**
 * Formats the offer price as the pages show it: an offer of 4.5 for a quantity of 2 gives 9, then
 * "9.00", then "R$ 9,00". A product without an offer counts as 0.
 */
const precoNoNorte = ({ mundo }: LojaDemo, quantidade = 1) =>
  `R$ ${((mundo.catalogo.produto(PAO, NORTE)?.oferta?.preco_oferta ?? 0) * quantidade).toFixed(2).replace('.', ',')}`;

/**
 * Collects the store ids that the page asks for from this call on. The returned set keeps growing
 * while the page works, and repeated requests for one store leave a single entry.
 */
const lojasPedidas = (page: Page) => {
  const ids = new Set<number>();
  page.on('request', (request) => {
    const id = /\/centro_distribuicao\/(\d+)/.exec(request.url());
    if (id) ids.add(Number(id[1]));
  });
  return ids;
};

test('a reload keeps the chosen store, on every page', async ({ page, loja }) => {
  loja.ligar({ valor_minimo: 0 });
  encherCarrinho(loja);
  await entrar(page);
  await page.goto('/entrega-retirada');
  await apertar(page, /^Retira/);
  // A wide page hides further stores behind a button and takes the click on a store as the choice,
  // while a phone wants it confirmed.
  if (isLarga(page)) await apertar(page, 'Ver mais lojas');
  await apertar(page, /^Loja Norte/);
  if (!isLarga(page)) await apertar(page, 'Confirmar');
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  const vejoPreco = (quantidade: number) =>
    expect(naFrente(page).getByText(precoNoNorte(loja, quantidade)).first()).toBeVisible();
  await ir(page, `/produto/${PAO}/pao-frances`);
  await vejoPreco(1);

  // Listening starts after the choice, so that requests made before it, when another store could
  // still be in use, don't count.
  const pedidas = lojasPedidas(page);
  await page.reload();
  await vejoPreco(1);
  await page.goto('/resumo-compra');
  await vejoPreco(2);
  await expect(page).toHaveURL('/resumo-compra');
  // Exactly one id is allowed: even a brief request for the default store during a reload would
  // add a second one and fail here.
  expect([...pedidas]).toEqual([NORTE]);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a card has the price of the store that delivers to the main address', async ({ page, loja }) => {
  // Sets the flag on every address, so that no other one stays the main address beside "Trabalho".
  // It must happen before the app loads the customer.
  for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.titulo === 'Trabalho';
  await entrar(page);
  await page.goto('/busca'); // this page shows the favourite products, and the bread is one of them
  const pao = naFrente(page).getByRole('article').filter({ hasText: 'Pão Francês' });
  await expect(pao).toContainText(precoNoNorte(loja));
  await pao.getByRole('button', { name: 'Adicionar' }).click();
  if (!isLarga(page)) await apertar(page, 'Confirmar');
  // The click returns before the demo store has handled the request. Without this wait, the next
  // goto could cut the request off.
  await expect.poll(() => loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas.length).toBe(1);
  await page.goto('/carrinho');
  await expect(naFrente(page).getByText(precoNoNorte(loja)).first()).toBeVisible();
  // A missing cart would also pass this check, but the poll above has already proved that there is
  // one.
  expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.centro).not.toBe(CENTRO);
});

test("the customer is told if the cart's store doesn't deliver to the address", async ({ page, loja }) => {
  loja.ligar({ valor_minimo: 0, filial: { centro_distribuicao_padrao_id: NORTE } });
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 2 }]);
  await entrar(page);
  await page.goto('/loja');
  await expect(naFrente(page).getByText('Loja Norte não entrega no endereço:')).toBeVisible();
  // On a phone the summary page repeats the message, and the test ends there. The rest is about
  // the delivery page of a wide screen, which opens with a dialog.
  if (!isLarga(page)) {
    await page.goto('/resumo-compra');
    await expect(naFrente(page).getByText('Loja Norte não entrega em Casa')).toBeVisible();
    return;
  }
  await page.goto('/entrega-retirada');
  await page.getByRole('dialog').getByRole('button', { name: 'Fechar' }).click();
  await expect(naFrente(page).getByText('Lojas que entregam neste endereço:')).toBeVisible();
  await expect(naFrente(page).getByText('Comprando na loja:')).toBeHidden();
});
