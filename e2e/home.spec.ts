/*
 * Checks the home page that `exibe_home_omni` switches on: its layout under slow answers, and the
 * changing posters. The second test takes the demo store's own content and alters only the
 * posters' timing, so names such as "festival" still come from that content.
 */
import { homeOmni } from '../demo-store/conteudo/dados.ts';
import { contarSaltos, entrar, expect, naFrente, test } from './test.ts';

test.beforeEach(({ loja }) => loja.ligar({ exibe_home_omni: true }));

test('nothing on the home jumps while the answers are slow', async ({ page, loja }) => {
  // Delays the parts of the page differently: the cashback balance arrives last.
  loja.ligar({ demorar: { '/omnichannel/home': 700, 'cashback/saldo': 1600, '/files/': 300, '/': 100 } });
  await entrar(page);
  const saltos = await contarSaltos(page);

  await page.goto('/');
  await expect(page).toHaveURL('/home');
  await expect(naFrente(page).getByRole('button', { name: /Cashback.*R\$\s30,00/ })).toBeVisible();
  expect(await saltos()).toBeLessThan(0.05);
});

test('the posters change by themselves, also after a swipe', async ({ page, loja }) => {
  const [posters, ...secoes] = homeOmni;
  // Copies the banners with a short display time instead of changing the shared data. The other
  // sections follow unchanged in the answer.
  const banners = posters?.banners.map((banner) => ({ ...banner, seconds: 2 }));
  loja.ligar({ responder: { '/omnichannel/home': { data: [{ ...posters, banners }, ...secoes] } } });
  await page.goto('/');
  const vejo = (poster: string) =>
    expect(naFrente(page).locator('.swiper-slide-active').getByRole('button', { name: poster })).toBeVisible();

  await vejo('festival');
  await vejo('hortifruti');
  await page.mouse.move(300, 300);
  // Drags 240 pixels to the left, which brings the next poster. From there "cafe" and then
  // "festival" must come without a hand, so the swipe has not stopped the change, and the row
  // starts over after its end.
  await page.mouse.down();
  await page.mouse.move(60, 300, { steps: 4 });
  await page.mouse.up();
  await vejo('cafe');
  await vejo('festival');

  // Swipes, but lifts the finger only when the next slide is there.
  await page.mouse.move(300, 300);
  await page.mouse.down();
  await page.mouse.move(260, 300, { steps: 4 });
  await vejo('hortifruti');
  await page.mouse.up();
  await vejo('cafe');
  await vejo('festival');
});
