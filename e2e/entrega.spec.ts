/*
 * Plays a customer's delivery choices in the browser and compares them with what the demo store
 * holds. The tests log in before opening a page, because addresses and cart belong to the customer
 * `ANA`. The first follows a product from the search through the choice of a store and back; the
 * second adds an address, deletes it in the profile and looks for it again from the shop.
 */
import { ANA, entrar, expect, naFrente, test } from './test.ts';

test('the first "+" asks for a store, fills the cart there, and leads back', async ({ page, loja }) => {
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();

  await page.goto('/busca');
  const pao = pagina.getByRole('article').filter({ hasText: 'Pão Francês' });
  await pao.getByRole('button', { name: 'Adicionar', exact: true }).click();
  await expect(page).toHaveURL('/entrega-retirada');
  await apertar('Retirada');
  await apertar(/^Loja Norte/);
  await apertar('Confirmar');

  await expect(page).toHaveURL(/busca/);
  // Exactly one message: a second one would mean that the single press was carried out twice.
  await expect(page.getByText('Item adicionado ao carrinho!')).toHaveCount(1);
  await expect(pao.getByRole('textbox', { name: 'Quantidade do produto' })).toHaveValue('1');
  await expect(page.getByRole('button', { name: /Carrinho/ })).toContainText('1');
  expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)).toMatchObject({ centro: 2, linhas: [{ quantidade: 1 }] });
});

test('the delivery page shows an added address at once, and a deleted address no more', async ({ page }) => {
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  const digitar = (rotulo: string, texto: string) => pagina.getByLabel(rotulo, { exact: true }).fill(texto);
  const enderecos = pagina.locator('qor-selectable-card');
  const escritorio = enderecos.filter({ hasText: 'Escritório' });

  await page.goto('/loja');
  await pagina.getByText('Rua das Laranjeiras').click();
  await apertar('Adicionar novo endereço');
  await digitar('CEP*', '01310200');
  // The city is not typed by the test, so its value shows that the lookup of the CEP has answered.
  // Without this wait, that answer could arrive while the next fields are being filled.
  await expect(pagina.getByLabel('CIDADE*')).toHaveValue('São Paulo');
  await digitar('RUA*', 'Alameda Santos');
  await digitar('NÚMERO*', '12');
  await digitar('APELIDO PARA O ENDEREÇO*', 'Escritório');
  await apertar('Salvar');
  await expect(escritorio).toContainText('Alameda Santos, 12');
  await apertar('Confirmar');

  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await apertar(/^Meu Perfil/);
  await pagina.getByRole('button', { name: 'Alterar', exact: true }).last().click();
  await apertar('Excluir');
  await page.getByRole('button', { name: 'Sim', exact: true }).click();
  await expect(page.getByText('Endereço removido')).toBeVisible();
  await expect(pagina.getByText('Escritório')).toHaveCount(0);

  // Opens the list of addresses from the shop: the deleted address must be missing.
  await page.getByRole('button', { name: 'Loja', exact: true }).click();
  await pagina.getByText('Rua das Laranjeiras').click();
  // Waits for an address that must still be there. On a list that has not loaded yet, the count of
  // zero below would pass without proving anything.
  await expect(enderecos.filter({ hasText: 'Mãe' })).toBeVisible();
  await expect(escritorio).toHaveCount(0);
});
