/*
 * Tests what happens when the code of a page or a window can't be loaded. `MissingPagesService`
 * listens to the router only after `watch()`, so each test that opens a page with missing code
 * calls it first. The first test replaces the reload with a reading of the cart in the store, the
 * second holds back the saving for good, and the third lets `fetch` fail, so that a message
 * appears instead of a reload.
 */
import { Location } from '@angular/common';
import { Router, ROUTER_CONFIGURATION } from '@angular/router';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { MissingPagesService } from '@app/shell/app/missing-pages.service';
import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, ANA, CENTRO, entrar, get, naPagina, PAO, vejo } from '@app/testing/visit';

const faltar = () => Promise.reject(new TypeError('Failed to fetch dynamically imported module'));
/** In Safari, if the host answers with a page instead of the script. */
const virarPagina = () => Promise.reject(new TypeError("'text/html' is not a valid JavaScript MIME type."));

const abrirJanela = async () => {
  await get(WindowCodeService).load(faltar);
  await get(WindowCodeService).load(faltar);
};
/**
 * The router takes the first route that matches, so the new one goes to the front, before a route
 * that could match any URL. The failed navigation may reject; that is caught here because the test
 * waits for the reload instead.
 */
const abrirOutraPagina = (loadComponent: () => Promise<never>) => () => {
  get(Router).config.unshift({ path: 'nova', loadComponent });
  return get(Router)
    .navigateByUrl('/nova')
    .catch(() => undefined);
};

it.each([
  { que: 'a window', abrir: abrirJanela },
  { que: 'a page', abrir: abrirOutraPagina(faltar) },
  { que: 'a page, in Safari', abrir: abrirOutraPagina(virarPagina) },
])('reloads the app for the missing code of $que, but only after the cart is saved', async ({ abrir }) => {
  vi.stubGlobal('fetch', () => Promise.resolve(new Response()));
  vi.spyOn(console, 'error').mockReturnValue();
  onTestFinished(() => void vi.unstubAllGlobals());
  const { loja, feitos } = await abrirLoja();
  const { carrinhos } = loja.mundo.compras;
  loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
  // Adds up the quantities of all lines, so it doesn't matter which product the button adds.
  // Without a cart the sum is 0.
  const guardado = () =>
    carrinhos.do(`cliente ${ANA}`)?.linhas.reduce((soma, { quantidade }) => soma + quantidade, 0) ?? 0;
  await entrar(loja);
  const pagina = await abrirPagina('/mais-vendidos');
  get(MissingPagesService).watch();
  let aoAbrir = 0;
  // Notes what the store holds at the very moment of the reload. A later reading could include a
  // change that was saved too late.
  const recarregar = vi.spyOn(get(FreshStartService), 'open').mockImplementation(() => (aoAbrir = guardado()));

  const antes = guardado();
  // The slow answer keeps the first change under way while the second press and the missing code
  // follow.
  loja.ligar({ demorar: { atualizar_item: 1500 } });
  const mais = () =>
    espero(() => pagina.querySelector<HTMLElement>('qor-spin .step:last-child button') ?? expect.fail());
  (await mais()).click();
  await espero(() => expect(feitos('atualizar_item')).toHaveLength(1));
  (await mais()).click();
  void abrir();
  await espero(() => expect(recarregar).toHaveBeenCalled());
  // Both presses must count: a reload after the first answer alone would give `antes + 1`.
  expect(aoAbrir).toBe(antes + 2);
});

it('gives up the reload if the store leaves a change of the cart unanswered', async () => {
  vi.stubGlobal('fetch', () => Promise.resolve(new Response()));
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const service = get(FreshStartService);
  // Nothing ends the saving while `isReady` waits, so the answer can only come from its own time
  // limit, which must lie within the 20 s below.
  service.setSaving(true);
  const isReady = service.isReady('/nova');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await isReady).toBe(false);
  service.setSaving(false);
});

it('keeps the page behind in the history if its code is missing', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  vi.spyOn(console, 'error').mockReturnValue();
  onTestFinished(() => void vi.unstubAllGlobals());
  // Without `resolveNavigationPromiseOnError`, the failed step back would be an unhandled rejection and fail the test.
  await abrirLoja([
    {
      provide: ROUTER_CONFIGURATION,
      useValue: { canceledNavigationResolution: 'computed', resolveNavigationPromiseOnError: true },
    },
  ]);
  get(MissingPagesService).watch();
  for (const pagina of ['/sobre', '/menu', '/colecoes']) await abrirPagina(pagina);
  // Stands before the real route of the same path and hides it until `shift()` takes it away
  // again.
  get(Router).config.unshift({ path: 'menu', loadComponent: faltar });
  get(Location).back();
  await vejo('Erro de conexão à Internet.');
  await espero(() => expect(get(Location).path()).toBe('/colecoes'));

  get(Router).config.shift();
  // The history must still be `/sobre`, `/menu`, `/colecoes`, with the last one open. If the
  // failed step had lost an entry, this step would lead to `/sobre`.
  get(Location).back();
  await naPagina('/menu');
  get(Location).back();
  await naPagina('/sobre');
});
