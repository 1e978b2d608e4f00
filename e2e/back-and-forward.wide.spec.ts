/*
 * Checks on a department's product listing that the browser's address and history follow the
 * customer's choices. Tests open a listing by its address, press controls of the page in front and
 * compare the address after a step back. The last test controls the page's timers, to show that a
 * late change of section does not replace an opened product.
 */
import { expect, naFrente, test } from './test.ts';

/**
 * Without exact, the name would be matched as a part, and page 1 would also find a button such as
 * Página 10.
 */
const PAGINA = (numero: number) => ({ name: `Página ${numero}`, exact: true });

test('each page of a listing is a step in the history, also the first page', async ({ page }) => {
  await page.goto('/departamentos/bebidas');
  await naFrente(page).getByRole('button', PAGINA(2)).click();
  await expect(page).toHaveURL('/departamentos/bebidas?page=2');
  await naFrente(page).getByRole('button', PAGINA(1)).click();
  await expect(page).toHaveURL('/departamentos/bebidas');
  await page.goBack();
  await expect(page).toHaveURL('/departamentos/bebidas?page=2');
  await page.goBack();
  await expect(page).toHaveURL('/departamentos/bebidas');
});

test('a brand chosen on page 3 shows its first page, and a step back returns to page 3', async ({ page }) => {
  await page.goto('/departamentos/bebidas?page=3');
  await naFrente(page).locator('aside').getByText('Fruta Boa').click();
  await expect(naFrente(page).getByText('12 Produtos')).toBeVisible();
  await expect(page).toHaveURL('/departamentos/bebidas');
  await page.goBack();
  await expect(page).toHaveURL('/departamentos/bebidas?page=3');
  await expect(naFrente(page).locator('article')).toHaveCount(12);
});

test('a product pressed right after a section stays open', async ({ page }) => {
  await page.clock.install();
  await page.goto('/departamentos/bebidas');
  await expect(naFrente(page).locator('article').first()).toBeVisible();
  // Clicks the product before the section's page opens. Playwright's own clicks could be too slow for that.
  const secao = naFrente(page).locator('aside').getByText('Sucos');
  await secao.evaluate((opcao: HTMLElement) => {
    opcao.click();
    opcao.closest('.ion-page')?.querySelector<HTMLElement>('article .descricao a')?.click();
  });
  await expect(page).toHaveURL(/\/produto\//);
  // Runs the timers of the next two seconds at once, so that a delayed opening of the section
  // would show itself before the last checks.
  await page.clock.runFor(2000);
  await expect(naFrente(page).locator('qor-produto')).toBeVisible();
  await expect(page).toHaveURL(/\/produto\//);
});
