/*
 * Tests what the phone's back button does, which depends on what is open and on the current path.
 * Each row starts the router at an address, replaces the possible outcomes by notes in one list,
 * and raises the plugin's event. The list must then hold the expected outcome and nothing else,
 * which also checks the priority: scan, window, leaving the app, the page's handler, going back.
 */
import { Component, createEnvironmentInjector, EnvironmentInjector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { App } from '@capacitor/app';
import { BackButtonService } from '@app/core/native/back-button.service';
import { RunningScan } from '@app/core/native/running-scan';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { browserPlugin, raise } from '@app/testing/browser-plugin';
import { espero } from '@app/testing/espero';

@Component({ template: '' })
class PageComponent {}

// Test files share their modules: the app of an earlier file may still listen.
beforeEach(() => App.removeAllListeners());

afterEach(async () => {
  vi.restoreAllMocks();
  await App.removeAllListeners();
});

// The first row has both a scan and a window open, and only the scan may end. The addresses with
// `?aba=1` show that the query is ignored, and `/entrega-retirada/novo` shows that a handler
// doesn't apply to longer paths.
it.each([
  { at: '/home', open: ['scan', 'window'], does: 'end the scan' },
  { at: '/home', open: ['window'], does: 'close what lies over the page' },
  { at: '/entrega-retirada', open: ['window'], does: 'close what lies over the page' },
  { at: '/home?aba=1', open: [], does: 'leave the app' },
  { at: '/loja', open: [], does: 'leave the app' },
  { at: '/entrega-retirada?aba=1', open: [], does: "run the page's last handler" },
  { at: '/entrega-retirada/novo', open: [], does: 'go back' },
  { at: '/carrinho', open: [], does: 'go back' },
])('makes the back button $does at $at with $open open', async ({ at, open, does }) => {
  const did: string[] = [];
  const note = (what: string) => () => void did.push(what);
  // Returns true only if a window was open, which tells the service to stop there.
  const dismissUppermost = () => {
    if (open.includes('window')) note('close what lies over the page')();
    return open.includes('window');
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', component: PageComponent }]),
      { provide: RunningScan, useValue: { exit: () => open.includes('scan') && note('end the scan') } },
      { provide: OverlaysService, useValue: { dismissUppermost } },
    ],
  });
  await TestBed.inject(Router).navigateByUrl(at);
  // The service calls `stepBack`, so the rows that go back also rely on `stepBack` calling
  // `goBack`.
  vi.spyOn(TestBed.inject(GoBackService), 'goBack').mockImplementation(note('go back'));
  vi.spyOn(await browserPlugin(App), 'exitApp').mockImplementation(async () => note('leave the app')());

  const service = TestBed.inject(BackButtonService);
  /** Opens a page with a handler. The returned function destroys the page. */
  const abrir = (path: string, does = 'never') => {
    // Stands in for a page: `addRouteHandler` needs an injection context, and destroying this
    // injector runs the clean-up that it registered.
    const page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    runInInjectionContext(page, () => service.addRouteHandler(path, note(does)));
    return () => page.destroy();
  };
  // This handler must not run: on `/home`, leaving the app comes before any handler.
  abrir('/home');
  // Both pages are destroyed after a second `/entrega-retirada` has opened. The older page must
  // not take the newer handler with it, while `/carrinho` loses its handler and goes back again.
  const fechar = [abrir('/entrega-retirada'), abrir('/carrinho')];
  abrir('/entrega-retirada', "run the page's last handler");
  for (const pagina of fechar) pagina();
  await service.registerListener();

  await raise(App, 'backButton', { canGoBack: true });
  await espero(() => expect(did).toEqual([does]));
});
