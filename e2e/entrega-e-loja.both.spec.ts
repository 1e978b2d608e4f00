/*
 * Follows the link between address, store and cart until a purchase is made, for a visitor who
 * logs in, a customer whose cart sits in another store, and a customer without an address. The
 * helpers hide the differences between wide and narrow screens, so each test states one story. At
 * the end the purchase in the store must name the right store and address. `enderecosPedidos` also
 * shows that no other address was used on the way.
 */
import type { Locator } from '@playwright/test';
import { ANA, entrar, expect, ir, isLarga, naFrente, type Page, test } from './test.ts';

const [PAO, SEM_ENDERECO] = [9003, 1007];
const [CENTRO, NORTE] = [1, 2];

const apertar = (onde: Page | Locator, nome: string | RegExp) =>
  onde.getByRole('button', { name: nome }).first().click();

/**
 * Gathers the address ids that the app sends, either in a path such as `/endereco/502` or in a
 * body with `"endereco_id":502`. The path wins if both are present. The set drops repetitions and
 * keeps the order of first use. It must be created before the page loads.
 */
const enderecosPedidos = (page: Page) => {
  const ids = new Set<number>();
  page.on('request', (request) => {
    const id = /\/endereco\/(\d+)/.exec(request.url()) ?? /"endereco_id":(\d+)/.exec(request.postData() ?? '');
    if (id) ids.add(Number(id[1]));
  });
  return ids;
};

/** On a wide screen, the open delivery page already has the button for the payment. */
const irParaResumo = async (page: Page) => {
  if (isLarga(page)) return;
  await apertar(page, /^Carrinho/);
  await apertar(naFrente(page), /Finalizar Compra/);
};

/**
 * Takes the last slot on offer in both layouts and ends on the payment page. On a wide screen it
 * expects the delivery page to be open already, on a narrow one the summary.
 */
const agendarEPagar = async (page: Page, tipo: RegExp) => {
  const pagina = naFrente(page);
  if (isLarga(page)) {
    await apertar(pagina, tipo);
    // Limits the search to the list on screen, since a hidden one with the same label would make
    // the click ambiguous.
    await pagina.getByLabel('Dias e horários disponíveis').filter({ visible: true }).click();
    await page.getByRole('option').last().click();
    await apertar(pagina, 'Ir para pagamento');
  } else {
    await apertar(pagina, /^Escolher e agendar/);
    await apertar(pagina, tipo);
    await pagina.locator('qor-selectable-card').last().click();
    await apertar(pagina, 'Confirmar');
    await apertar(pagina, 'Realizar Pagamento');
  }
  await expect(page).toHaveURL('/pagamento');
};

// Without questions and without a minimum value, nothing but the address and the store can
// interrupt the purchase.
test.beforeEach(({ loja }) => loja.ligar({ sem_perguntas: true, valor_minimo: 0 }));

test("a visitor's CEP chooses the store, and after the login the customer's own address is used", async ({
  page,
  loja,
}) => {
  const pedidos = enderecosPedidos(page);
  const pagina = naFrente(page);
  await page.goto('/loja');
  await expect(pagina.getByRole('article').first()).toBeVisible();
  await ir(page, '/entrega-retirada');
  // The wide page asks for the CEP after a press on `Novo endereço`; the narrow one shows the
  // field at once.
  if (isLarga(page)) await apertar(pagina, 'Novo endereço');
  await page.getByLabel('Digite seu CEP').fill('02002000');
  await apertar(page, 'Verificar Disponibilidade');
  if (isLarga(page)) {
    await expect(page.getByText('Em qual endereço deseja receber?')).toBeVisible();
    await page.getByRole('button', { name: 'Fechar' }).click();
    // The pressed state shows that the CEP alone selected this store, before any login.
    await expect(pagina.getByRole('button', { name: /^Loja Norte/, pressed: true })).toBeVisible();
    await apertar(pagina, 'Continuar comprando');
  } else await apertar(pagina, 'Confirmar');
  await apertar(pagina.getByRole('article'), 'Adicionar');
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();

  // The login is reached from the payment button on a wide screen and from the summary on a narrow
  // one, and each way must come back to the purchase.
  if (isLarga(page)) {
    await ir(page, '/entrega-retirada');
    await apertar(pagina, 'Ir para pagamento');
  } else {
    await irParaResumo(page);
    await apertar(page, 'Fazer login');
  }
  await pagina.getByLabel(/^Email/).fill('ana@mercado-demo.example');
  await pagina.getByLabel(/^Senha/).fill('segredo1');
  const biometria = page.getByRole('dialog', { name: 'Login com biometria' });
  // The dialog may appear at any moment after the login, so a handler declines it when it gets in
  // the way.
  await page.addLocatorHandler(biometria, () => biometria.getByRole('button', { name: 'Não' }).click());
  await apertar(pagina, 'Entrar');
  await expect(pagina.getByText('Avenida Norte, 120')).toBeVisible();
  await agendarEPagar(page, /^Entrega agendada/);
  // The new purchase is expected at the front of the list. It must keep the store that the
  // visitor's CEP chose.
  expect(loja.mundo.compras.todas[0]).toMatchObject({
    centro_distribuicao_id: NORTE,
    endereco: { titulo: 'Trabalho' },
  });
  // Exactly one id in the whole test: the address in the same region as the visitor's CEP. Even a
  // brief use of the customer's other address, 501, would add a second entry.
  expect([...pedidos]).toEqual([502]);
});

test('a cart moves to the store that delivers to the address, once the customer agrees', async ({ page, loja }) => {
  const { compras } = loja.mundo;
  // Default store and cart both start in the northern store, while the customer's home address is
  // served by the central one. That creates the conflict.
  loja.ligar({ filial: { centro_distribuicao_padrao_id: NORTE } });
  compras.carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 2 }]);
  const pedidos = enderecosPedidos(page);
  await entrar(page);
  const pagina = naFrente(page);
  await page.goto('/loja');
  await expect(pagina.getByRole('article').first()).toBeVisible();
  await ir(page, '/entrega-retirada');
  if (!isLarga(page)) await apertar(pagina, 'Confirmar');
  // The cart may change store only after this answer.
  await page.getByRole('dialog').getByRole('button', { name: 'Sim' }).click();

  await irParaResumo(page);
  await agendarEPagar(page, /^Entrega agendada/);
  expect(compras.todas[0]).toMatchObject({ centro_distribuicao_id: CENTRO, endereco: { titulo: 'Casa' } });
  // Just the home address was requested, so the app did not switch to an address that would suit
  // the old store.
  expect([...pedidos]).toEqual([501]);
});

test('a customer without an address is led to the form, and then picks the purchase up', async ({ page, loja }) => {
  await entrar(page, SEM_ENDERECO);
  const pagina = naFrente(page);
  await page.goto('/busca');
  await apertar(pagina.getByRole('article').filter({ hasText: 'Pão Francês' }), 'Adicionar');
  // With no address, adding a product first asks how the customer wants to receive it.
  await apertar(pagina, /^Retira/);
  if (isLarga(page)) await pagina.getByRole('button', { name: 'Ver mais lojas' }).filter({ visible: true }).click();
  await pagina
    .getByRole('button', { name: /^Loja Norte/ })
    .filter({ visible: true })
    .click();
  if (!isLarga(page)) await apertar(pagina, 'Confirmar');
  // The press on `Adicionar` was interrupted by the choice of a store. The product must be added
  // afterwards without a second press, and once.
  await expect.poll(() => loja.mundo.compras.carrinhos.do(`cliente ${SEM_ENDERECO}`)?.linhas.length).toBe(1);
  await expect(page).toHaveURL(/busca/);

  if (isLarga(page)) await ir(page, '/entrega-retirada');
  await irParaResumo(page);
  // Pressing on to the payment leads to the address form, because the purchase needs an address
  // even for pickup.
  await apertar(pagina, isLarga(page) ? 'Ir para pagamento' : 'Realizar Pagamento');
  await pagina.getByLabel('CEP*').fill('01001000');
  await pagina.getByLabel('NÚMERO*').fill('12');
  await pagina.getByLabel('APELIDO PARA O ENDEREÇO*').fill('Casa');
  await apertar(pagina, 'Salvar');
  await agendarEPagar(page, /^Retirada/);
  // Saving the new address must not change the store picked earlier: the purchase names the
  // northern store for pickup together with the address just entered.
  expect(loja.mundo.compras.todas[0]).toMatchObject({
    centro_distribuicao_id: NORTE,
    endereco: { titulo: 'Casa' },
    tipo_entrega: { retirada: true },
  });
});
