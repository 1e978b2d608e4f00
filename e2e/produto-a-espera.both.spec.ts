/*
 * Follows a product that is added before the customer has a store: it waits while
 * /entrega-retirada asks for one, and reaches the cart once the choice is made. The customer used
 * here has no address, which is what forces that detour. Both tests also check the page on which
 * the detour ends.
 */
import { entrar, expect, isLarga, naFrente, test } from './test.ts';

const [PAO_FRANCES, SEM_ENDERECO] = [9003, 1007];

test('only what the customer has chosen a store for reaches the cart', async ({ page, loja }) => {
  await entrar(page, SEM_ENDERECO);
  const pagina = naFrente(page);
  const botao = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).filter({ visible: true }).first();
  // Starts on the search page and ends on the delivery page, with the product waiting. The check
  // for the pickup button makes sure that the page is ready before the test goes on or back.
  const adicionar = async (produto: string) => {
    await expect(page).toHaveURL('/busca');
    await pagina.getByRole('article').filter({ hasText: produto }).getByRole('button', { name: 'Adicionar' }).click();
    await expect(page).toHaveURL('/entrega-retirada');
    await expect(botao(/^Retira/)).toBeVisible();
  };

  await page.goto('/busca');
  await adicionar('Leite Integral');
  // Leaving without a store gives up the milk. If it were still waiting, it would turn up in the
  // cart beside the bread, and the exact comparison at the end would fail.
  await page.goBack();
  await adicionar('Pão Francês');
  await botao(/^Retira/).click();
  await botao(/^Loja Centro/).click();
  // A wide page goes by the choice alone.
  if (!isLarga(page)) await botao('Confirmar').click();
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
  await expect(page).toHaveURL('/busca');
  expect(loja.mundo.compras.carrinhos.do(`cliente ${SEM_ENDERECO}`)?.linhas).toEqual([
    expect.objectContaining({ mercadoria_id: PAO_FRANCES, quantidade: 1 }),
  ]);
});

test('whoever enters an address on the way is back at the product, with nothing of that way behind it', async ({
  page,
}) => {
  await entrar(page, SEM_ENDERECO);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  await page.goto('/loja');
  await pagina.getByRole('article').first().click();
  await expect(page).toHaveURL(/produto/);
  // The first card can be any product, so its URL is noted for the comparison after the detour.
  const produto = page.url();
  await apertar('Adicionar ao carrinho');
  await expect(page).toHaveURL('/entrega-retirada');
  await apertar(/^(Entrega|Receber em casa)$/);
  await apertar(/^(Novo endereço|Adicionar novo endereço)$/);
  await pagina.getByLabel('CEP*').fill('01001000');
  await pagina.getByLabel('NÚMERO*').fill('12');
  await pagina.getByLabel('APELIDO PARA O ENDEREÇO*').fill('Casa');
  await apertar('Salvar');
  if (!isLarga(page)) await apertar('Confirmar');
  await expect(page.getByText('Item adicionado ao carrinho!')).toBeVisible();
  await expect(page).toHaveURL(produto);
  // The delivery page and the address form must have left the history, so one step back from the
  // product reaches the shop.
  await page.goBack();
  await expect(page).toHaveURL('/loja');
});
