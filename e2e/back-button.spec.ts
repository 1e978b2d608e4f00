/*
 * Checks what the phone's back button does with dialogs and with a half filled form. A press is
 * simulated by sending the app a backButton event, and its outcome is read from the address and
 * from what is visible. Since the app tells single from double presses by time, the form test
 * moves the page's clock before a press that should count by itself.
 */
import { avisar, entrar, expect, ir, naFrente, type Page, test } from './test.ts';

const voltar = (page: Page, vezes = 1) => avisar(page, 'backButton', { canGoBack: true }, vezes);

/**
 * Sets the page's clock one second ahead. Otherwise the app would ignore a press on the back button right after a step
 * back within a form, because it could belong to a double press.
 */
const maisTarde = (page: Page) =>
  page.evaluate(() => {
    // Read before the replacement, because the new function would otherwise call itself without
    // end.
    const agora = Date.now();
    Date.now = () => agora + 1000;
  });

test("the phone's back button closes an open dialog first, then leaves the page", async ({ page }) => {
  await entrar(page);
  await page.goto('/menu');
  await page.getByRole('button', { name: 'Minhas Listas' }).click();
  await naFrente(page).getByRole('button', { name: 'Nova Lista' }).click();
  const nome = page.getByRole('textbox', { name: 'Nomear lista' });
  await expect(nome).toBeVisible();
  await voltar(page);
  await expect(nome).toBeHidden();
  await expect(page).toHaveURL(/\/minhas-listas/);
  await voltar(page);
  await expect(page).toHaveURL('/menu');
});

test('a half filled form survives a lost connection and steps back', async ({ page, context }) => {
  await page.goto('/menu');
  await ir(page, '/cadastrar');
  const pagina = naFrente(page);
  const numero = pagina.getByRole('textbox', { name: 'NÚMERO' });
  await pagina.getByRole('textbox', { name: 'CEP' }).fill('01001000');
  await numero.fill('12');

  const semConexao = page.getByRole('heading', { name: 'Algo deu errado' });
  await context.setOffline(true);
  await expect(semConexao).toBeVisible();
  // Presses while the error is shown must neither leave the page nor empty the form, which is
  // filled in further below.
  await voltar(page);
  await voltar(page);
  await context.setOffline(false);
  await expect(semConexao).toBeHidden();

  await pagina.getByRole('textbox', { name: 'APELIDO' }).fill('Casa');
  await pagina.getByRole('button', { name: 'Avançar' }).click();
  await expect(pagina.getByText('Selecione o tipo de perfil')).toBeVisible();
  // The double press goes back one step of the form. Two steps would have left for the menu.
  await voltar(page, 2);
  await expect(numero).toBeVisible();
  await expect(numero).toHaveValue('12');
  await maisTarde(page);
  await voltar(page);
  await expect(page).toHaveURL('/menu');
});
