/*
 * Checks how `RootComponent` reacts to logouts, refused navigations and links from outside. The
 * component is never rendered: each test first starts the demo store, then runs the constructor in
 * an injection context, which is enough to subscribe it to the router and to ended logins. Links
 * go straight into `handleURLOpen`, without an event from the phone. The tests then wait for the
 * page or state that must follow.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NEVER } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { InAppBrowser } from '@app/core/native/in-app-browser';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { RootComponent } from '@app/shell/app/root.component';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { browserPlugin, raise } from '@app/testing/browser-plugin';
import { criarLoja } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  dispositivoNovo,
  entrar,
  get,
  iniciar,
  naPagina,
  pausa,
  vejo,
} from '@app/testing/visit';

const GILDA = 1008;

describe('after the end of a login', () => {
  const entrarEm = async (url: string, parametros = {}) => {
    dispositivoNovo();
    const loja = criarLoja();
    loja.ligar({ parametros });
    await iniciar(loja);
    await entrar(loja, ANA);
    TestBed.runInInjectionContext(() => new RootComponent());
    await abrirPagina(url);
    return loja;
  };

  it('a store that demands a login opens the login page, also from the first page', async () => {
    await entrarEm('/loja', { exige_autenticacao: true });
    get(ClienteFacade).logout();
    await naPagina('/login?redirectTo=%2Floja');
  });

  it('the departments are loaded again for the next customer, on any page', async () => {
    const loja = await entrarEm('/carrinho');
    const { arvore$ } = get(ClassificacaoMercadologicaFacade);
    // Wait for the first customer's departments, so that the next login meets a list that is
    // already loaded.
    await ate(arvore$, (arvore) => arvore.length > 0);
    await entrar(loja, GILDA);
    await ate(arvore$, (arvore) => arvore.length > 0);
  });
});

// In the first case the router cancels with `GuardRejected`, so `leaveNoBlankPage` opens "/",
// which redirects to "/loja". In the second, a newer navigation replaces the waiting one. That
// cancellation has another code, so the start page must not push "/sem-conexao" aside.
it.each([
  { caso: 'a page that a guard refuses', guarda: () => false, chegada: '/loja' },
  { caso: '"/sem-conexao" instead of a page whose guard waits', guarda: () => NEVER, chegada: '/sem-conexao' },
])('$caso leads to $chegada', async ({ guarda, chegada }) => {
  await abrirLoja();
  TestBed.runInInjectionContext(() => new RootComponent());
  const router = get(Router);
  router.resetConfig([
    { path: '', pathMatch: 'full', redirectTo: 'loja' },
    { path: 'primeira', canActivate: [guarda], children: [] },
    ...['loja', 'sem-conexao'].map((path) => ({ path, children: [] })),
  ]);
  void router.navigateByUrl('/primeira');
  if (chegada === '/sem-conexao') void router.navigateByUrl(chegada);
  await naPagina(chegada);
  // `leaveNoBlankPage` acts in a `setTimeout`, so give it a turn before checking that no further
  // navigation is under way.
  await pausa(0);
  expect(router.currentNavigation()).toBeNull();
});

it('a link from outside closes an open dialog and opens its page, even if its query names the domain once more', async () => {
  await abrirLoja();
  const app = TestBed.runInInjectionContext(() => new RootComponent());
  await apertar(await abrirPagina('/menu'), /Clube Demo/);
  const dialogo = 'Você precisa estar logado';
  await vejo(dialogo);
  const { domainKey } = TestBed.inject(ENVIRONMENT);
  await app.handleURLOpen(`https://${domainKey}/sobre?de=${domainKey}`);
  await naPagina(`/sobre?de=${domainKey}`);
  await espero(() => expect(document.body.textContent).not.toContain(dialogo));
});

it('a link on an outside page opens its page, which stays open when the outside page closes', async () => {
  await abrirLoja();
  const app = TestBed.runInInjectionContext(() => new RootComponent());
  await abrirPagina('/menu');
  const abrirFora = vi.spyOn(await browserPlugin(InAppBrowser), 'open').mockResolvedValue();
  onTestFinished(async () => {
    abrirFora.mockRestore();
    await InAppBrowser.removeAllListeners();
  });
  // By default, `open` sets `navigateHome` to true and registers the `browserFinished` listener
  // that would lead to the start page.
  await get(IframeService).open('https://receitas.example');
  // Splitting at ":/" leaves "/sobre". The call also sets `navigateHome` back to false, so
  // `browserFinished` then only reads the cart again.
  await app.handleURLOpen('mercadodemo://sobre');
  await raise(InAppBrowser, 'browserFinished');
  await agora(get(GoBackService).settled$);
  expect(get(Router).url).toBe('/sobre');
});

it('a link from outside opens its page, even if the device is wrong about its network', async () => {
  await abrirLoja();
  const app = TestBed.runInInjectionContext(() => new RootComponent());
  await abrirPagina('/menu');
  // "/menu" is already open, so `handleURLOpen` would drop the link if `isNotConnection` believed
  // `onLine`. The stubbed `fetch` answers with an empty success, as a working network would.
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  vi.stubGlobal('fetch', () => Promise.resolve(new Response()));
  onTestFinished(() => {
    onLine.mockRestore();
    vi.unstubAllGlobals();
  });
  await app.handleURLOpen('mercadodemo://sobre');
  await naPagina('/sobre');
});
