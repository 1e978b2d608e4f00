import { ANA, entrar, expect, ir, isLarga, naFrente, test } from './test.ts';

const CENTRO = 1;

test('a visitor with a CEP picks up in the chosen store, also after opening the choice again', async ({ page }) => {
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  const marcada = pagina.getByRole('button', { name: /^Loja /, pressed: true }).filter({ visible: true });

  await page.goto('/loja');
  await expect(pagina.getByRole('article').first()).toBeVisible();
  await ir(page, '/entrega-retirada');
  if (isLarga(page)) await apertar('Novo endereço');
  // Only Loja Norte delivers to this CEP.
  await page.getByLabel('Digite seu CEP').fill('02002000');
  await page.getByRole('button', { name: 'Verificar Disponibilidade' }).click();
  if (isLarga(page)) {
    await page.getByRole('button', { name: 'Fechar' }).click();
    await expect(marcada).toHaveText(/^Loja Norte/);
  }
  // Repeats the press, because right after a dialog has closed, the app ignores presses: they may belong to a double
  // press.
  await expect(async () => {
    await apertar(/^Retira/);
    const lojaCentro = pagina.getByRole('button', { name: /^Loja Centro/ }).filter({ visible: true });
    await lojaCentro.click({ timeout: 2000 });
  }).toPass();
  if (isLarga(page)) await expect(marcada).toHaveText(/^Loja Centro/);
  await apertar(isLarga(page) ? 'Continuar comprando' : 'Confirmar');
  await expect(page).toHaveURL('/loja');

  await ir(page, '/entrega-retirada');
  await expect(marcada).toHaveText(/^Loja Centro/);
  await apertar(isLarga(page) ? 'Continuar comprando' : 'Voltar');
  await expect(page).toHaveURL('/loja');
  await ir(page, '/entrega-retirada');
  await expect(marcada).toHaveText(/^Loja Centro/);
});

for (const quem of ['customer', 'visitor']) {
  test(`a ${quem} must choose a store if two stores deliver to the address`, async ({ page }) => {
    if (quem === 'customer') await entrar(page);
    const pagina = naFrente(page);
    const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();

    await page.goto('/loja');
    await expect(pagina.getByRole('article').first()).toBeVisible();
    await ir(page, '/entrega-retirada');
    if (quem === 'customer') {
      if (isLarga(page)) await apertar('Ver mais endereços salvos');
      await apertar(/^Praia/);
    } else {
      if (isLarga(page)) await apertar('Novo endereço');
      await page.getByLabel('Digite seu CEP').fill('03003000');
      await page.getByRole('button', { name: 'Verificar Disponibilidade' }).click();
      if (isLarga(page)) {
        await expect(page.getByText('Em qual endereço deseja receber?')).toBeVisible();
        await page.getByRole('button', { name: 'Fechar' }).click();
      } else await expect(pagina.getByRole('button', { name: /^03003000/ })).toBeVisible();
    }
    const pergunta = page.getByRole('dialog').getByRole('button', { name: 'Selecionar loja' });
    await page.goBack();
    await pergunta.click();
    await expect(pergunta).toHaveCount(0);
    // "Continuar comprando" would now leave the page without the marked address: the question was asked already.
    if (isLarga(page)) await apertar('Ver mais lojas');
    else {
      await apertar('Confirmar');
      await pergunta.click();
    }
    await apertar(/^Loja Norte/);
    await apertar(isLarga(page) ? 'Continuar comprando' : 'Confirmar');
    await expect(page).toHaveURL('/loja');
    await expect(pagina.getByText('Rua da Praia').first()).toBeVisible();
  });
}

test('after the choice of a store, the customer is back where the first "+" was pressed', async ({ page, loja }) => {
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();

  await page.goto('/busca?termo=pão');
  const pao = pagina.getByRole('article').filter({ hasText: 'Pão Francês' });
  await pao.getByRole('button', { name: 'Adicionar', exact: true }).click();
  // A wide screen needs no confirmation, because only one store delivers to the chosen address.
  if (!isLarga(page)) await apertar('Confirmar');
  await expect(page).toHaveURL(/\/busca\?termo=/);
  await expect(pao.getByRole('textbox', { name: 'Quantidade do produto' })).toHaveValue('1');
  // The page shows the new quantity before the store has saved it: wait for the store.
  await expect
    .poll(() => loja.mundo.compras.carrinhos.do(`cliente ${ANA}`))
    .toMatchObject({ centro: CENTRO, linhas: [{ quantidade: 1 }] });

  // One step back leaves the search: the history contains neither a second search nor the choice of a store.
  await page.goBack();
  await expect(page).not.toHaveURL(/busca|entrega/);
});
