/*
 * Runs the whole shop with a device that claims to be offline, and decides by a replaced `fetch`
 * whether the platform answers. The no-connection cover must follow that answer, not the device's
 * claim, and must give the focus back when it goes.
 */
import { avisarDeVolta } from '@app/core/device/de-volta';
import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, pausa } from '@app/testing/visit';

it('covers the pages only if the platform, too, is out of reach, and only as long', async () => {
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const perguntar = vi.fn<() => Promise<Response>>().mockResolvedValue(new Response());
  vi.stubGlobal('fetch', perguntar);
  onTestFinished(() => void vi.unstubAllGlobals());
  const coberta = () => Boolean(document.querySelector('qor-sem-conexao'));
  const cair = () => window.dispatchEvent(new Event('offline'));

  await abrirLoja();
  await abrirPagina('/loja');
  await espero(() => expect(perguntar).toHaveBeenCalled());
  // Lets the answer take effect first; otherwise the check could pass too early.
  await pausa(0);
  expect(coberta()).toBe(false);

  const abas = [...document.querySelectorAll<HTMLElement>('nav button')].slice(0, 2);
  // The second round uses another tab, to show that the element remembered in the first round has
  // been forgotten.
  for (const aba of abas) {
    aba.focus();
    perguntar.mockRejectedValue(new TypeError('Failed to fetch'));
    cair();
    await espero(() => expect(coberta()).toBe(true));
    // The Tab key still reaches the covered buttons.
    for (const alcancada of abas) alcancada.focus();
    expect(document.activeElement?.textContent).toContain('Algo deu errado');

    // A device that is wrong about its network reports no change.
    perguntar.mockResolvedValue(new Response());
    avisarDeVolta();
    await espero(() => expect(coberta()).toBe(false));
    expect(document.activeElement).toBe(aba);
  }

  // The device is online again before the question to the platform has failed.
  let falhar: () => void = () => undefined;
  // The reset also clears the recorded calls, so that the wait below sees the new question and not
  // an old one.
  perguntar.mockReset().mockReturnValue(new Promise((_, reject) => (falhar = reject)));
  cair();
  await espero(() => expect(perguntar).toHaveBeenCalled());
  onLine.mockReturnValue(true);
  window.dispatchEvent(new Event('online'));
  falhar();
  await pausa(50);
  expect(coberta()).toBe(false);
});
