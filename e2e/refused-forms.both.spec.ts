/*
 * Sends forms with missing or wrong entries and checks where the focus goes and what screen
 * readers get to hear. A press by keyboard leads to the faulty field, while a tap or another
 * button leaves the focus alone. Spoken errors are caught by observers on `document.body`, which
 * have to be in place before the key is pressed. The last test adds a slow store, to see what is
 * said while an answer is still pending.
 */
import { entrar, expect, naFrente, type Page, test } from './test.ts';

const campo = (page: Page) => naFrente(page).getByRole('textbox').first();
const botao = (page: Page, name: string) => naFrente(page).getByRole('button', { name, exact: true });

for (const { endereco, enviar } of [
  { endereco: '/login', enviar: 'Entrar' },
  { endereco: '/nao-encontrado', enviar: 'Enviar Solicitação' }, // a button outside of the `form` element
]) {
  test(`a press by keyboard that ${endereco} refuses leads to the first field with an error`, async ({ page }) => {
    await page.goto(endereco);
    // Begin in the field: its error then appears when the focus leaves it, and the press changes only the focus.
    await campo(page).focus();
    for (const tecla of ['Enter', 'Space']) {
      // `press` focuses the button first, so the second key starts from the button again although
      // the first one moved the focus to the field.
      await botao(page, enviar).press(tecla);
      await expect(campo(page)).toBeFocused();
      await expect(campo(page)).toHaveAccessibleDescription(/informe/);
    }
  });
}

test('a tap, and any other button of a form with an error, keep the focus', async ({ page }) => {
  await page.goto('/login');
  await botao(page, 'Entrar').click();
  // Waits for the error, since a focus that was going to move would do so as a result of it.
  await expect(campo(page)).toHaveAttribute('aria-invalid', 'true');
  // Resolves after the next frame has been drawn. "Still focused" is true right after the press,
  // so without this wait the check would pass before a late change of focus.
  const umQuadro = () => page.evaluate(() => new Promise((pronto) => requestAnimationFrame(() => setTimeout(pronto))));
  await umQuadro();
  await expect(botao(page, 'Entrar')).toBeFocused();

  await botao(page, 'Mostrar senha').press('Enter');
  await umQuadro();
  // The press renames the button, so the same button is now found by its new name.
  await expect(botao(page, 'Ocultar senha')).toBeFocused();
});

test('each Enter in a field with an error lets screen readers say the error', async ({ page }) => {
  await page.goto('/login');
  const novoAviso = () =>
    page.evaluate(
      () =>
        new Promise<string | null>((ouvir) =>
          new MutationObserver((mudancas) => {
            // Added nodes may be text nodes despite the cast. Their `role` is undefined, so the
            // search below passes over them.
            const novos = mudancas.flatMap(({ addedNodes }) => [...addedNodes] as Element[]);
            const aviso = novos.find((um) => um.role === 'alert');
            // Without `subtree`, only direct children of the body are seen. Later calls of `ouvir`
            // have no effect, as a promise settles once.
            if (aviso) ouvir(aviso.textContent);
          }).observe(document.body, { childList: true }),
        ),
    );
  // The second round has the same error as the first: it must be added to the page as a new alert,
  // or the promise stays open and the test times out.
  for (const _ of [1, 2]) {
    // Not awaited yet, because the alert comes only from the press below. Awaiting it here would
    // wait forever.
    const aviso = novoAviso();
    await campo(page).press('Enter');
    expect(await aviso).toMatch(/informe/);
  }
});

test.describe('a wrong password', () => {
  test.use({ recusasEsperadas: ['/logar'] });

  test('isn’t said again while the store checks the next one', async ({ page, loja }) => {
    await entrar(page);
    await page.goto('/minha-conta/alterar-senha');
    await campo(page).fill('errada');
    await campo(page).press('Enter');
    await expect(campo(page)).toHaveAccessibleDescription('Senha atual incorreta');

    // Keeps the second check pending for a second, the time in which the old error could be said
    // again.
    loja.ligar({ demorar: { '/logar': 1000 } });
    await page.evaluate(() => {
      const ditos: (string | null)[] = [];
      // The list hangs on `window` so that a later `evaluate` can read it. It starts after the
      // first error was shown, so that one isn't counted.
      Object.assign(window, { ditos });
      new MutationObserver((mudancas) => {
        for (const novo of mudancas.flatMap(({ addedNodes }) => [...addedNodes])) ditos.push(novo.textContent);
      }).observe(document.body, { childList: true });
    });
    await campo(page).fill('segredo1');
    await campo(page).press('Enter');
    // The next step appears once the store has accepted the password. Reading the list before that
    // would miss what is said during the delay.
    await expect(naFrente(page).getByLabel('NOVA SENHA*', { exact: true })).toBeVisible();
    expect(await page.evaluate(() => Reflect.get(window, 'ditos') as string[])).not.toContain('Senha atual incorreta');
  });
});
