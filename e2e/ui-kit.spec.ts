/*
 * Builds a page with the app's interface components, serves it from its own local server, and
 * operates the components by keyboard and mouse. The build runs once before the tests and leaves
 * its server in `site`, which all tests share. Each test loads the page anew, so nothing that one
 * test chose or opened reaches the next. Many steps continue from wherever the focus was left, so
 * their order matters.
 */
import { execFileSync } from 'node:child_process';
import AxeBuilder from '@axe-core/playwright';
import type { Locator } from '@playwright/test';
import { NG } from '../tools/angular-cli.ts';
import { serve } from './site.ts';
import { expect, parado, test } from './test.ts';

// Runs the tests in one worker, which builds the page only once.
test.describe.configure({ mode: 'default' });

/**
 * Set by `beforeAll` and read by the hooks below, so it exists only after the build has succeeded.
 */
let site: Awaited<ReturnType<typeof serve>>;

test.beforeAll(async () => {
  const folder = '.angular/ui-kit';
  const entry = ['--browser', 'src/ui-kit-page.ts', '--ts-config', 'src/ui-kit-page.tsconfig.json'];
  const options = [NG, 'build', '--configuration', 'development', ...entry, '--output-path', folder];
  // Blocks until the build ends and throws if it fails, so no test runs on an old page. Only the
  // build's error output is shown.
  execFileSync(process.execPath, options, { stdio: ['ignore', 'ignore', 'inherit'] });
  site = await serve(`${folder}/browser`);
});
test.afterAll(() => site.close());

// The port is chosen by the system at each start, so the address can only be put together here.
test.beforeEach(({ page }) => page.goto(`http://127.0.0.1:${site.port}/`));

for (const width of [390, 1280]) {
  test(`an accessibility check finds nothing serious at ${width} px`, async ({ page }) => {
    await page.getByRole('button', { name: 'Outro tema' }).click();
    // Makes the window as tall as the whole page, because the contrast is checked only for visible texts.
    const height = await page.locator('qor-root').evaluate((root) => root.scrollHeight);
    await page.setViewportSize({ width, height });
    // Opens the list, so that the check covers its options too.
    await page.getByRole('combobox', { name: 'Estado' }).press('Enter');
    await expect(page.getByRole('option', { name: 'Acre' })).toBeVisible();
    // During a fade, the colours are mixed with the background and the contrast would be measured
    // wrongly.
    await parado(page.locator('qor-root'));

    const { violations } = await new AxeBuilder({ page }).analyze();
    const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
    // Gives one text for each element, made of the rule and its HTML, so that a failure shows what
    // to correct.
    expect(serious.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))).toEqual([]);
  });
}

test('the keyboard puts a product into the cart, changes its quantity and takes it out', async ({ page }) => {
  const spin = page.locator('#spin qor-spin').first();
  const count = spin.getByRole('textbox', { name: 'Quantidade do produto' });
  await spin.getByRole('button', { name: 'Adicionar' }).press('Enter');
  await expect(count).toHaveValue('1');
  // "Adicionar" disappears when pressed. The focus has to move to the plus button, or the next two
  // keys would go nowhere: Enter makes 2, Space makes 3.
  await expect(spin.getByRole('button', { name: 'Aumentar quantidade' })).toBeFocused();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Space');
  await expect(count).toHaveValue('3');

  // The second example asks before it removes the product, unlike the cards in the shop tests.
  const asking = page.locator('#spin qor-spin').nth(1);
  await asking.getByRole('button', { name: 'Diminuir quantidade' }).press('Enter');
  await asking.getByRole('button', { name: 'Remover' }).press('Enter');
  const question = page.getByRole('dialog', { name: 'Deseja realmente remover o item?' });
  await question.getByRole('button', { name: 'Sim' }).press('Enter');
  await expect(question).toBeHidden();
  await expect(asking.getByRole('button', { name: 'Adicionar' })).toBeVisible();
});

test('a select answers to keys and to a slow finger', async ({ page }) => {
  const state = page.getByRole('combobox', { name: 'Estado' });
  const list = page.locator('#select').getByRole('listbox').first();
  await state.press('a');
  // The same letter again moves on to the next match: "Acre" also begins with "a", and the second
  // press reaches "Alagoas". The list stays closed until Enter.
  await state.press('a');
  await expect(state).toHaveValue('Alagoas');
  await state.press('Enter');
  await expect(list).toBeVisible();
  // The list must have stopped moving, or the press could miss the option.
  await parado(list);

  // Holds the button down for 400 ms. The list must neither close nor lose the choice before the
  // release.
  await list.getByRole('option', { name: 'Bahia' }).click({ delay: 400 });
  await expect(state).toHaveValue('Bahia');
  await expect(list).toBeHidden();
  // The focus has to return to the field, so that a keyboard user can continue from there.
  await expect(state).toBeFocused();
});

for (const width of [390, 1280]) {
  test(`wherever a select stands, its whole list can be pressed, and nothing beneath, at ${width} px`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    for (const place of ['na aba', 'na etapa', 'no cartão', 'na janela']) {
      // This select exists only while the dialog is open. It comes last, because the open dialog
      // would cover the other places.
      if (place === 'na janela') await page.getByRole('button', { name: 'Janela' }).click();
      const times = page.getByRole('combobox', { name: `Horário ${place}` });
      for (const time of ['Das 8h às 9h', 'Das 20h às 21h, com aviso']) {
        await times.click();
        const option = page.getByRole('option', { name: time });
        // The click fails if something else lies over the option, which is how a clipped or
        // covered list is found.
        await option.click();
        // Only the beginning is compared, so the field may show more than the option's name.
        await expect(times).toHaveValue(new RegExp(`^${time}`));
        await expect(option).toBeHidden();
        // Lets closing animations end before the next select is pressed.
        await parado(page.locator('qor-root'));
      }
    }

    // Escape closes the list first, then the dialog around the list.
    const modal = page.getByRole('dialog').filter({ hasText: 'Parcelas' });
    // The focus is still on the select in the dialog, so Enter opens its list again. `ratio: 1`
    // then demands that the whole list is inside the window.
    await page.keyboard.press('Enter');
    await expect(page.getByRole('listbox')).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
    await expect(page.getByRole('listbox')).toBeHidden();
    // One Escape must not close both layers. A list that let the key through would take the dialog
    // with it.
    await expect(modal).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(modal).toBeHidden();

    await page.getByRole('combobox', { name: 'Horário na aba' }).click();
    const otherTab = page.getByRole('button', { name: 'Pix' });
    // With `force`, the mouse still presses at the tab's position, but whatever lies on top
    // receives the press. It should close the list and go no further.
    await otherTab.click({ force: true }); // `force`, because the open list covers the tab
    await expect(page.getByRole('listbox')).toBeHidden();
    // Without a value, this checks that the attribute is absent: the tab beneath was not chosen.
    await expect(otherTab).not.toHaveAttribute('aria-current');
  });
}

test('keys reach what is shown and skip what is not', async ({ page }) => {
  const tabs = page.locator('#tabs qor-tab-group');
  const shared = tabs.getByRole('button', { name: 'Compartilhadas' });
  await shared.press('Enter');
  await expect(shared).toHaveAttribute('aria-current');
  // From the chosen tab, the next stop has to be inside its own content, not in the content of a
  // tab that is hidden.
  await page.keyboard.press('Tab');
  await expect(tabs.getByRole('button', { name: 'Ceia de Natal' })).toBeFocused();

  const summary = page.getByRole('button', { name: 'Resumo' });
  await summary.press('Space');
  await expect(summary).toHaveAttribute('aria-expanded', 'false');
  // Folded content may stay in the document, so the test asks whether it can be seen, not whether
  // it exists.
  await expect(page.getByText('Café, leite e pão')).not.toBeInViewport();

  await page.getByRole('radio', { name: 'Cupom Fiscal' }).press('Space');
  await expect(page.getByRole('radio', { name: 'Cupom Fiscal' })).toBeChecked();
  await expect(page.getByRole('radio', { name: 'Nota Fiscal' })).not.toBeChecked();
});

test('the keyboard accepts terms and passes a disabled group by', async ({ page }) => {
  const section = page.locator('#checks');
  const terms = section.getByRole('checkbox', { name: 'Li e aceito os termos de uso' });
  // `press` first focuses the checkbox, so Tab starts from a known place.
  await section.getByRole('checkbox', { name: 'Pequeno' }).press('Tab');
  await expect(terms).toBeFocused();
  await page.keyboard.press('Space');
  await expect(terms).toBeChecked();

  const order = section.getByRole('radiogroup', { name: 'Ordem' });
  // Between this group and the switch, Tab must not stop at anything disabled.
  await order.getByRole('radio').last().press('Tab');
  await expect(section.getByRole('switch', { name: 'Usar cashback' })).toBeFocused();
});

test("the chosen option has another frame in Windows' high-contrast colours", async ({ page }) => {
  // Forced colours replace the page's own, so a choice shown only by its background would be lost.
  // Reduced motion matters because each colour is read once, without retrying.
  await page.emulateMedia({ forcedColors: 'active', reducedMotion: 'reduce' });
  const frame = (option: Locator) => option.evaluate((element) => getComputedStyle(element).borderColor);
  // The frame belongs to the circle that directly follows the radio input, not to the input
  // itself.
  const radio = (name: string) => page.getByRole('radio', { name }).locator('+ .circle');
  const button = (name: string) => page.locator('#switch').getByRole('button', { name }).first();
  // Relies on the page's initial state, in which one option of each pair is chosen.
  expect(await frame(radio('Nota Fiscal'))).not.toBe(await frame(radio('Cupom Fiscal')));
  expect(await frame(button('Entrega'))).not.toBe(await frame(button('Retirada')));
});

test('a form does one thing for each press, and for Enter; its password can be seen', async ({ page }) => {
  const form = page.locator('#forms form', { has: page.getByRole('button', { name: 'Pular' }) });
  const password = form.getByRole('textbox', { name: 'Senha' });
  // Leaving the empty field brings up the message and puts the focus on the button that shows the
  // password. Enter must press that button without sending the form.
  await password.press('Tab');
  await expect(form.getByText('Informe a senha')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(password).toHaveAttribute('type', 'text');
  // It is the same button under a new name, so the focus must survive the change.
  await expect(form.getByRole('button', { name: 'Ocultar senha' })).toBeFocused();

  for (const name of ['Pular', 'Salvar', 'Enviar']) await form.getByRole('button', { name }).click();
  // The three clicks leave "Pular, Salvar, Enviado", and Enter adds one "Salvar". A press that
  // also sent the form would leave an extra entry.
  await password.press('Enter');
  await expect(form.getByRole('status')).toHaveText('Pular, Salvar, Enviado, Salvar');
});

for (const by of ['mouse', 'keyboard'] as const) {
  test(`toast, dialog, modal and text open, answer and close by ${by}`, async ({ page }) => {
    const section = page.locator('#dialogs');
    const answer = section.getByRole('status');
    // Presses a button in the way under test. By keyboard it goes there with Tab alone, so a
    // button that Tab cannot reach keeps the loop running until the test times out.
    const press = async (button: Locator) => {
      if (by === 'mouse') return button.click();
      // The button may still be about to appear, and `evaluate` alone would not wait for it to be
      // visible.
      await expect(button).toBeVisible();
      const hasFocus = () => button.evaluate((element) => element === document.activeElement);
      while (!(await hasFocus())) await page.keyboard.press('Tab');
      await page.keyboard.press('Enter');
    };
    const open = (name: string) => press(section.getByRole('button', { name }));

    // The toast stays open while the dialogs below are used, so it must not block them.
    await open('Aviso');
    const toast = page.getByText('Item adicionado ao carrinho!');
    await expect(toast).toBeVisible();

    const dialog = page.getByRole('dialog', { name: 'Excluir a lista?' });
    // Opens the same dialog twice, so the second round also shows that it works again after
    // closing.
    for (const said of ['Não', 'Sim']) {
      await open('Pergunta');
      await press(dialog.getByRole('button', { name: said }));
      await expect(dialog).toBeHidden();
      await expect(answer).toHaveText(said);
    }

    const modal = page.getByRole('dialog').filter({ hasText: 'Parcelas' });
    await open('Janela');
    // A choice closes the modal and hands over its value. "Fechar" further down closes it without
    // choosing.
    await press(modal.getByRole('button', { name: '2x sem juros' }));
    await expect(modal).toBeHidden();
    await expect(answer).toHaveText('2x');
    await open('Janela');
    await press(modal.getByRole('button', { name: 'Fechar' }));
    await expect(modal).toBeHidden();

    const text = page.getByRole('dialog', { name: 'Termos de uso' });
    await open('Texto');
    await expect(text.getByText('Leia com atenção.')).toBeVisible();
    // The two runs cover both ways out of the text: its button and Escape.
    if (by === 'mouse') await press(text.getByRole('button', { name: 'Fechar' }));
    else await page.keyboard.press('Escape');
    await expect(text).toBeHidden();
    // Nothing has pressed the toast, so it must have gone by itself.
    await expect(toast).toBeHidden();
  });
}
