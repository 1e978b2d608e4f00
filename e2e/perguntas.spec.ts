/*
 * Follows an answer about the purchase through a slow load, a refused save, a double save and a
 * return to the cart. The summary card shows at each stage whether the answer is still there.
 */
import { encherCarrinho, entrar, expect, naFrente, test } from './test.ts';

test('an answer typed while the questions load is kept, until the customer goes back to the cart', async ({
  page,
  loja,
}) => {
  loja.ligar({ valor_minimo: 0 });
  encherCarrinho(loja);
  await entrar(page);
  const pagina = naFrente(page);
  const apertar = (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).first().click();
  const sobre = pagina.locator('qor-card-perguntas-sobre-compra');

  await page.goto('/resumo-compra');
  await expect(sobre).toContainText('Sem resposta');
  // The delay is set after the summary has loaded, so it affects the next read alone and leaves
  // 800 ms for typing.
  loja.ligar({ demorar: { '/clientes/perguntas': 800 } });
  // The wait must exist before the click, or a quick response could be missed.
  const lidas = page.waitForResponse(/clientes\/perguntas/);
  await apertar('Responder perguntas');
  await pagina.getByRole('textbox').fill('Portão azul');
  await lidas;
  await apertar('Salvar Respostas');
  // Another question is still unanswered, so the first save is refused.
  await expect(pagina.getByText('Preenchimento obrigatório')).toBeVisible();
  await pagina.getByText('Sim', { exact: true }).click();
  await pagina.getByRole('button', { name: 'Salvar Respostas' }).dblclick();
  await expect(page).toHaveURL('/resumo-compra');
  await expect(sobre).toContainText('Portão azul');

  await apertar('Voltar');
  await apertar(/Finalizar Compra/);
  await expect(sobre).toContainText('Sem resposta');
  await expect(sobre).not.toContainText('Portão azul');
});
