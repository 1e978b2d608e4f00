/*
 * Tests how the shop opens outside pages: in an in-app browser, in a tab beside the shop, or
 * embedded at a route of its own. Each test calls `setup`, which replaces `window.open`, the
 * dialog and both cart facades, and starts the router at `/menu`. The tests then open or close
 * pages through the service, and read the effects from the router's URL, the calls of
 * `window.open` and the number of cart loads. The dialog's answers come from one `Subject` for the
 * whole suite.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { InAppBrowser } from '@app/core/native/in-app-browser';
import { DialogService } from '@app/core/overlays/dialog.service';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { provideBackEnds } from '@app/testing/back-ends';
import { browserPlugin } from '@app/testing/browser-plugin';
import { espero } from '@app/testing/espero';

@Component({ template: '' })
class PageComponent {}

describe('outside pages', () => {
  const address = 'https://clube.example/pontos?loja=1';
  const answers = new Subject<boolean>();
  const dialog = { perguntar: vi.fn(() => answers) };

  const setup = async (isApp = true) => {
    // Fakes only the interval functions. Timeouts and promises run on in real time, so awaited
    // navigations aren't held up.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    const tab = { closed: false, close: () => void (tab.closed = true) };
    const openTab = vi.spyOn(window, 'open').mockImplementation(() => {
      // One object stands for every tab that a test opens, so opening must undo an earlier close.
      tab.closed = false;
      return tab as Window;
    });
    const getCarrinho = vi.fn();
    const getItensCarrinho = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds({ isApp }),
        provideRouter([{ path: '**', component: PageComponent }]),
        { provide: DialogService, useValue: dialog },
        { provide: CarrinhoFacade, useValue: { getCarrinho } },
        { provide: CarrinhoItensFacade, useValue: { getItensCarrinho } },
      ],
    });
    const router = TestBed.inject(Router);
    // Starts away from `/`, so that going home and staying put give different URLs.
    await router.navigateByUrl('/menu');
    return {
      service: TestBed.inject(IframeService),
      router,
      openTab,
      // Closing the tab runs no timer by itself: the faked interval moves only when a test
      // advances it, here by 500 ms.
      closeTab: async () => {
        tab.close();
        await vi.advanceTimersByTimeAsync(500);
      },
      cartLoads: () => [getCarrinho.mock.calls.length, getItensCarrinho.mock.calls.length],
    };
  };
  afterEach(async () => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    localStorage.clear();
    // Listeners from one test would otherwise still hear events in the next.
    await InAppBrowser.removeAllListeners();
  });

  it('comes home with a fresh cart when the in-app browser closes', async () => {
    const { service, router, openTab, closeTab, cartLoads } = await setup();
    await service.open(address, { isLoginRequired: true });
    // Two openings followed by one close must load the cart once, not twice: `[1, 1]` below.
    await service.open(address);
    expect(openTab).toHaveBeenCalledWith(address);
    expect(router.url).toBe('/menu');

    await closeTab();
    await espero(() => expect(router.url).toBe('/'));
    expect([cartLoads(), service.navigateHome]).toEqual([[1, 1], false]);
  });

  it('stays on its page when asked to, or after a deep link', async () => {
    const { service, router, closeTab, cartLoads } = await setup();
    await service.open(address, { navigateHomeOnClose: false });
    await closeTab();
    expect([router.url, cartLoads()]).toEqual(['/menu', [0, 0]]);

    await service.open(address);
    // Takes back the wish to go home while the page is still open. The close then loads the cart,
    // but the router stays at `/menu`.
    service.navigateHome = false;
    await closeTab();
    expect([router.url, cartLoads()]).toEqual(['/menu', [1, 1]]);
  });

  it('closes the in-app browser with a fresh cart, also when none is open', async () => {
    const { service, router, openTab, cartLoads } = await setup();
    // Only the first close fails. It still loads the cart once, the second close loads it again,
    // and the 500 ms afterwards add nothing, hence `[2, 2]`.
    vi.spyOn(await browserPlugin(InAppBrowser), 'close').mockRejectedValueOnce(new Error('none is open'));
    await service.close();
    await service.open(address);
    await service.close();
    expect(openTab.mock.results[0]?.value).toMatchObject({ closed: true });
    await vi.advanceTimersByTimeAsync(500);
    expect([router.url, cartLoads()]).toEqual(['/menu', [2, 2]]);
  });

  // The data URL contains a web address further on, so finding one anywhere in the text must not
  // be enough.
  it.each([null, '', 'javascript:alert(1)', 'intent://scan/#Intent;end', 'data:text/html,https://a.example', '/loja'])(
    'opens no %s',
    async (url) => {
      const { service, openTab } = await setup();
      await service.open(url);
      expect([openTab.mock.calls, service.navigateHome]).toEqual([[], false]);
    },
  );

  it('shows an embedded page, after the login where it needs one', async () => {
    const { service, router, openTab } = await setup();
    await service.open(null, { iframeId: 7 });
    expect(router.url).toBe('/iframe/7');

    await service.open(address, { iframeId: 8, isLoginRequired: true });
    expect(dialog.perguntar).toHaveBeenCalledWith(expect.objectContaining({ title: 'Você precisa estar logado' }));
    expect(router.url).toBe('/iframe/7');
    // A `Subject` doesn't replay: the answer arrives only because the service has subscribed by
    // now.
    answers.next(true);
    await espero(() => expect(router.url).toBe('/login?redirectTo=iframe%2F8'));
    expect(openTab).not.toHaveBeenCalled();
  });

  it('asks no customer who is logged in for a login', async () => {
    localStorage.setItem('cliente-token', 'ana');
    const { service, router } = await setup();
    await service.open(address, { iframeId: 8, isLoginRequired: true });
    expect(router.url).toBe('/iframe/8');
  });

  it('opens a tab beside the shop in a browser', async () => {
    const { service, router, openTab, closeTab } = await setup(false);
    await service.open(address);
    await closeTab();
    expect([router.url, openTab.mock.calls]).toEqual(['/menu', [[address, '_blank', 'noopener']]]);
    await service.open(address, { iframeId: 7 });
    expect(router.url).toBe('/iframe/7');
  });
});
