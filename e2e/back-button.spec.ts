import { avisar, entrar, expect, naFrente, type Page, test } from './test.ts';

const voltar = (page: Page) => avisar(page, 'backButton', { canGoBack: true });

test("the phone's back button closes the uppermost thing, then leaves the page", async ({ page }) => {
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

test("a word typed into the shop's header by keyboard is searched", async ({ page }) => {
  await page.goto('/loja');
  const campo = naFrente(page).getByRole('searchbox');
  await campo.focus();
  await campo.pressSequentially('arroz');
  await campo.press('Enter');
  await expect(page).toHaveURL('/busca');
  await expect(naFrente(page).getByRole('searchbox')).toHaveValue('arroz');
  await expect(naFrente(page).getByRole('article').first()).toContainText('Arroz');
});
