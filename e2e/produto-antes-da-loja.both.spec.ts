/*
 * Covers the ways in which a customer can leave the delivery page while a product waits for a
 * store. Going back from the loaded page drops the product; leaving too early, or by a reload,
 * must bring the choice back and keep the product. Each early way is a function in CEDO_DEMAIS,
 * from which the loop below makes a test. In the end the cart in the demo store tells whether a
 * product was lost or added twice.
 */
import { entrar, expect, isLarga, naFrente, type Page, test } from './test.ts';

const [PAO_FRANCES, SEM_ENDERECO] = [9003, 1007];

const botao = (page: Page, nome: string | RegExp) =>
  naFrente(page).getByRole('button', { name: nome }).filter({ visible: true }).first();

/** Only a phone has a button to confirm this choice. */
const escolherLoja = async (page: Page) => {
  await botao(page, /^Retira/).click();
  await botao(page, /^Loja Centro/).click();
  if (!isLarga(page)) await botao(page, 'Confirmar').click();
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
};

test('a "+" is dropped if the customer goes back without choosing a store', async ({ page, loja }) => {
  await entrar(page, SEM_ENDERECO);
  const adicionar = async (produto: string) => {
    await expect(page).toHaveURL('/busca');
    const cartao = naFrente(page).getByRole('article').filter({ hasText: produto });
    await cartao.getByRole('button', { name: 'Adicionar' }).click();
    // These waits make sure that the page has fully arrived. A step back during the slide is a
    // different case, treated further down, with the opposite result.
    await expect(page).toHaveURL('/entrega-retirada');
    await expect(botao(page, /^Retira/)).toBeVisible();
    await expect(page.getByRole('article')).toHaveCount(0); // wait until the previous page has slid away
    // On a wide screen, the page may choose a store itself while it loads: wait until it has loaded.
    await expect(naFrente(page).locator('qor-selectable-card-skeleton')).toHaveCount(0);
  };

  await page.goto('/busca');
  await adicionar('Leite Integral');
  await page.goBack();
  await adicionar('Pão Francês');
  await escolherLoja(page);
  await expect(page).toHaveURL('/busca');
  // toEqual wants exactly this one line, so milk left over from the abandoned attempt would fail.
  expect(loja.mundo.compras.carrinhos.do(`cliente ${SEM_ENDERECO}`)?.linhas).toEqual([
    expect.objectContaining({ mercadoria_id: PAO_FRANCES, quantidade: 1 }),
  ]);
});

/**
 * Ways to leave the delivery page before a store is chosen. Each returns the URL of the page that the customer sees
 * next.
 */
const CEDO_DEMAIS = {
  'before its code is there': async (page: Page) => {
    let chegar: (() => void) | undefined;
    // Stops the script of the delivery page until chegar is called, so that the step back surely
    // comes before the page exists.
    await page.route('**/entrega-retirada.container*.js', async (route) => {
      await new Promise<void>((resolve) => (chegar = resolve));
      await route.continue();
    });
    await botao(page, 'Adicionar ao carrinho').click();
    // Proves that the app has asked for the script; only then is the navigation really under way.
    await expect.poll(() => chegar).toBeDefined();
    await page.goBack();
    await expect(page).toHaveURL('/loja');
    // The script arrives when the customer is already back in the shop. The choice must still
    // open, and /loja is where it has to end.
    chegar?.();
    return '/loja';
  },
  'while it slides in': async (page: Page) => {
    const produto = page.url();
    // Steps back the moment the next page is about to enter. Ionic's lifecycle events don't
    // bubble, so a listener on the window needs the capture phase; "once" leaves later pages
    // alone, among them the delivery page when it comes again. It must be registered before the
    // press.
    await page.evaluate(() =>
      addEventListener('ionViewWillEnter', () => history.back(), { capture: true, once: true }),
    );
    await botao(page, 'Adicionar ao carrinho').click();
    return produto;
  },
  'by a reload': async (page: Page) => {
    const produto = page.url();
    await botao(page, 'Adicionar ao carrinho').click();
    await expect(page).toHaveURL('/entrega-retirada');
    await expect(botao(page, /^Retira/)).toBeVisible();
    // A reload wipes the memory of the app, so the waiting product has to survive outside it.
    await page.reload();
    return produto;
  },
};

for (const [quando, sair] of Object.entries(CEDO_DEMAIS)) {
  test(`a customer who leaves the choice of a store ${quando} sees it again, and loses no product`, async ({
    page,
    loja,
  }) => {
    await entrar(page, SEM_ENDERECO);
    await page.goto('/loja');
    await naFrente(page).getByRole('article').first().click();
    await expect(page).toHaveURL(/produto/);
    const onde = await sair(page);
    // Also waits for the message that the product was added, so the cart can be read right after
    // it.
    await escolherLoja(page);
    await expect(page).toHaveURL(onde);
    // A length of 1 rules out both a lost product and one added as a second line when the choice
    // was shown again.
    expect(loja.mundo.compras.carrinhos.do(`cliente ${SEM_ENDERECO}`)?.linhas).toHaveLength(1);
  });
}

test('a customer who had to add an address is back at the product, and a step back skips the form', async ({
  page,
}) => {
  await entrar(page, SEM_ENDERECO);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  await page.goto('/loja');
  await pagina.getByRole('article').first().click();
  await expect(page).toHaveURL(/produto/);
  const produto = page.url();
  await apertar('Adicionar ao carrinho');
  await expect(page).toHaveURL('/entrega-retirada');
  // The two layouts name these buttons differently, and the patterns accept either name in full.
  await apertar(/^(Entrega|Receber em casa)$/);
  await apertar(/^(Novo endereço|Adicionar novo endereço)$/);
  await pagina.getByLabel('CEP*').fill('01001000');
  await pagina.getByLabel('NÚMERO*').fill('12');
  await pagina.getByLabel('APELIDO PARA O ENDEREÇO*').fill('Casa');
  await apertar('Salvar');
  if (!isLarga(page)) await apertar('Confirmar');
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
  await expect(page).toHaveURL(produto);
  // One step has to be enough: neither the address form nor the delivery page may lie between the
  // product and the shop.
  await page.goBack();
  await expect(page).toHaveURL('/loja');
});
