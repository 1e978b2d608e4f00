import type { AddressInfo } from 'node:net';
import { setTimeout } from 'node:timers/promises';
import { type Browser, type BrowserContext, type Locator, type Page, test as base } from '@playwright/test';
import { tokenDoCliente } from '../demo-store/chaves.ts';
import { agenda } from '../demo-store/compras/locais.ts';
import { criarLoja, type LojaDemo } from '../demo-store/loja.ts';
import { serve } from './site.ts';

interface Worker {
  loja: LojaDemo;
  browser: Browser;
}

interface Each {
  /** Parts of the URLs that the store may refuse in this test. Any other refused request fails the test. */
  recusasEsperadas: string[];
  /** Parts of the messages of errors that the app may throw in this test. Any other error fails the test. */
  errosEsperados: string[];
  lojaNova: void;
  semErros: void;
}

/** ANIMACOES=0.2 runs every animation five times slower, to find tests that press or read too early. */
const ritmo = Number(process.env['ANIMACOES'] ?? 1);
export const animarDevagar = async (page: Page, playbackRate = ritmo): Promise<void> => {
  try {
    const depurador = await page.context().newCDPSession(page);
    await depurador.send('Animation.enable');
    await depurador.send('Animation.setPlaybackRate', { playbackRate });
  } catch (error) {
    if (!page.isClosed()) throw error;
  }
};

/** Runs a test with the built app in a browser. Each worker has its own demo store, which is reset before each test. */
export const test = base.extend<Each, Worker>({
  loja: [
    // eslint-disable-next-line no-empty-pattern -- the test runner demands a destructuring pattern
    async ({}, use) => {
      const loja = criarLoja();
      await loja.http.listen({ host: '127.0.0.1', port: 0 });
      await use(loja);
      await loja.http.close();
    },
    { scope: 'worker' },
  ],

  // The build contains fixed URLs, but each worker has ports of its own: the browser maps the URLs to these ports.
  browser: [
    async ({ playwright, loja }, use, { project }) => {
      const built = project.name === 'wide' ? '.angular/site/browser' : 'dist';
      const app = await serve(process.env['APP_FOLDER'] ?? built);
      const store = (loja.http.server.address() as AddressInfo).port;
      const rules = [
        `MAP localhost:4400 127.0.0.1:${store}`,
        `MAP ws.localhost:4400 127.0.0.1:${store}`,
        `MAP localhost:80 127.0.0.1:${app.port}`,
      ];
      const browser = await playwright.chromium.launch({
        args: [`--host-resolver-rules=${rules.join(', ')}`],
      });
      // iPhones have the Navigation API only since iOS 26.2.
      const tirarApi = () => Reflect.deleteProperty(window, 'navigation');
      if (project.name === 'older iPhone') browser.on('context', (context) => void context.addInitScript(tirarApi));
      if (ritmo !== 1) browser.on('context', (context) => context.on('page', (page) => void animarDevagar(page)));
      await use(browser);
      await browser.close();
      app.close();
    },
    { scope: 'worker' },
  ],

  baseURL: 'http://localhost',
  recusasEsperadas: [[], { option: true }],
  errosEsperados: [
    [
      // The code of a page, or of Ionic, while a test cuts the network.
      'Failed to fetch dynamically imported module',
      // The scripts by which tests log in also run on "about:blank", where there is no storage.
      'Access is denied for this document',
    ],
    { option: true },
  ],

  lojaNova: [
    async ({ loja, recusasEsperadas }, use) => {
      // Requests that the previous test's page sent while closing must arrive before the store is reset.
      await setTimeout(30);
      loja.http.server.closeAllConnections();
      loja.reset();
      await use();
      const recusas = loja.recusas.filter(
        ({ endereco }) => !recusasEsperadas.some((parte) => endereco.includes(parte)),
      );
      expect(recusas, 'what the store refused').toEqual([]);
    },
    { auto: true },
  ],

  semErros: [
    async ({ browser, errosEsperados }, use) => {
      const erros: string[] = [];
      const anotar = (erro: string) => {
        if (!errosEsperados.some((parte) => erro.includes(parte))) erros.push(erro);
      };
      // Listen to the contexts, not to `page`: a test may open more pages, and close them.
      const ouvir = (context: BrowserContext) => {
        context.on('weberror', (evento) => anotar(evento.error().stack || String(evento.error())));
        // Angular writes the errors that it catches to the console.
        context.on('console', (linha) => {
          if (linha.type() === 'error' && linha.text().startsWith('ERROR')) anotar(linha.text());
        });
      };
      browser.on('context', ouvir);
      await use();
      browser.off('context', ouvir);
      expect(erros, 'what the app threw').toEqual([]);
    },
    { auto: true },
  ],
});

export const { expect } = base;
export { type Page } from '@playwright/test';

/** The id of a customer with purchases, lists and cashback. */
export const ANA = 1001;

/** Logs the customer in before the app opens. */
export const entrar = (page: Page, clienteId = ANA): Promise<unknown> =>
  page.addInitScript((token) => localStorage.setItem('cliente-token', token), tokenDoCliente(clienteId));

/** Waits until the animations in `onde` have ended: a press could miss a moving element. */
export const parado = (onde: Locator): Promise<unknown> =>
  onde.evaluate((element) => {
    const comFim = element
      .getAnimations({ subtree: true })
      .filter(({ playState, effect }) => playState === 'running' && effect?.getComputedTiming().endTime !== Infinity);
    return Promise.allSettled(comFim.map(({ finished }) => finished));
  });

export const isLarga = (page: Page) => (page.viewportSize()?.width ?? 0) > 1024;

/** Navigates inside the running app, without loading it anew. */
export const ir = (page: Page, url: string) =>
  page.evaluate((para) => {
    history.pushState({}, '', para);
    dispatchEvent(new PopStateEvent('popstate'));
  }, url);

/**
 * Makes the requests for `url` fail, as without a network: the first `vezes` of them, or all until the returned function
 * is called.
 */
export const cortar = async (page: Page, url: string, vezes = Infinity): Promise<() => void> => {
  await page.route(url, (route) => (vezes-- > 0 ? route.abort() : route.continue()));
  return () => (vezes = 0);
};

/** Finds the page that the customer sees. Earlier pages stay in the document, but are hidden. */
export const naFrente = (page: Page): Locator =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();

const dono = { clienteId: ANA, sessaoId: '' };

/** Puts two breads into Ana's cart. */
export const encherCarrinho = ({ mundo }: LojaDemo) =>
  mundo.compras.incluir(dono, 1, [{ mercadoria_id: 9003, quantidade: 2 }]).carrinho;

/** Makes an open purchase from Ana's cart, with address, type of delivery and slot. */
export const abrirCompra = (loja: LojaDemo): void => {
  const { carrinho_id } = encherCarrinho(loja);
  loja.mundo.compras.criar(dono, 1, {
    carrinho_id: carrinho_id ?? 0,
    data_entrega: agenda(11)[1]?.key ?? '',
    endereco_id: 501,
    tipo_entrega_id: 11,
    taxa_de_servico: 2.5,
  });
};

/** Measures layout shifts from the next page load on. The returned function returns their sum so far. */
export const contarSaltos = async (page: Page): Promise<() => Promise<number>> => {
  await page.addInitScript(() => {
    Object.assign(window, { saltos: 0 });
    new PerformanceObserver((lista) => {
      for (const salto of lista.getEntries()) {
        if (Reflect.get(salto, 'hadRecentInput')) continue;
        Object.assign(window, { saltos: Number(Reflect.get(window, 'saltos')) + Number(Reflect.get(salto, 'value')) });
      }
    }).observe({ type: 'layout-shift', buffered: true });
  });
  return () => page.evaluate(() => Reflect.get(window, 'saltos') as number);
};

/**
 * Raises an event of the phone app's native shell. With `vezes`, raises the event several times at once. This happens
 * if the customer presses the back button repeatedly while the page is busy.
 */
export const avisar = (page: Page, evento: 'appUrlOpen' | 'backButton' | 'resume', dados: object = {}, vezes = 1) =>
  page.evaluate(
    ([nome, valor, quantas]) => {
      const { Capacitor } = window as unknown as {
        Capacitor: { Plugins: { App: { notifyListeners(nome: string, dados: object, atéSerOuvido: boolean): void } } };
      };
      for (let vez = 0; vez < quantas; vez++) Capacitor.Plugins.App.notifyListeners(nome, valor, true);
    },
    [evento, dados, vezes] as const,
  );
