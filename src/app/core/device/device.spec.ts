/*
 * Checks the services that deal with the device: dragging, sharing, the connection, the signals to
 * retry, and the way back. Many tests replace what the browser supplies, such as timers,
 * `navigator`, `fetch` or `document.hidden`, so that time and network follow a script. The hook
 * after each test puts these back, because all tests in the file share them. The tests about
 * retries run through `tentativas`, which turns a stream into a list of seconds.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { avisarDeVolta, deVolta$, deVoltaSemDemora$ } from '@app/core/device/de-volta';
import { NetworkService } from '@app/core/device/network.service';
import { ScrollableService } from '@app/core/device/scrollable.service';
import { ShareService } from '@app/core/device/share.service';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { MessageService } from '@app/core/overlays/message.service';
import { provideBackEnds } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

it('drags a strip with the mouse and keeps the click that ends the drag from counting', () => {
  vi.useFakeTimers();
  const service = TestBed.inject(ScrollableService);
  const slider = document.createElement('div');
  slider.scrollLeft = 30;
  service.slider = slider;
  const mouse = (clientX: number) => new MouseEvent('mousemove', { clientX });

  service.onMouseMove(mouse(80));
  expect([slider.scrollLeft, service.disableClick]).toEqual([30, false]);

  service.onMouseDown(mouse(100));
  expect(service.disableClick).toBe(false);
  // The mouse goes 20 px to the left, from 100 to 80, so the strip scrolls from 30 to 50.
  service.onMouseMove(mouse(80));
  expect([slider.scrollLeft, service.disableClick]).toEqual([50, true]);

  service.disableIsDown();
  // After the release a move must not count: otherwise the strip would go to 30 + 90 = 120. Clicks
  // stay off for 50 ms more, because the browser sends the click just after the button is
  // released.
  service.onMouseMove(mouse(10));
  vi.advanceTimersByTime(49);
  expect([slider.scrollLeft, service.disableClick]).toEqual([50, true]);
  vi.advanceTimersByTime(1);
  expect(service.disableClick).toBe(false);
});

describe('sharing', () => {
  const link = {
    title: 'Café',
    text: 'Veja só',
    url: 'https://loja.example/produto/1',
    dialogTitle: 'Compartilhar com:',
  };
  const setup = (isApp: boolean) => {
    TestBed.configureTestingModule({ providers: [provideBackEnds({ isApp })] });
    const copied: string[] = [];
    // Notes the textarea's content at the moment of copying. `push` returns the new length, so the
    // result is true, as after a successful copy.
    document.execCommand = () => copied.push(document.querySelector('textarea')?.value ?? '') > 0;
    return { service: TestBed.inject(ShareService), copied };
  };

  it.each([true, false])('opens the share sheet in the app, and copies the link elsewhere (%s)', async (isApp) => {
    const share = vi.fn().mockResolvedValue(undefined);
    vi.stubGlobal('navigator', { share });
    const { service, copied } = setup(isApp);
    const dizer = vi.spyOn(TestBed.inject(MessageService), 'openInfoMessage');
    await service.shareLink(link);
    const { title, text, url } = link;
    expect(share.mock.calls).toEqual(isApp ? [[{ title, text, url }]] : []);
    expect(copied).toEqual(isApp ? [] : [url]);
    expect(dizer).toHaveBeenCalledTimes(isApp ? 0 : 1);
  });

  it('copies a text, leaves nothing behind, and keeps the focus', () => {
    const { service, copied } = setup(false);
    const button = document.body.appendChild(document.createElement('button'));
    button.focus();
    // The line break matters: a textarea keeps it, whereas a text input would drop it.
    service.shareLinkOnDesktop('a\nb');
    expect(copied).toEqual(['a\nb']);
    expect(document.querySelector('textarea')).toBeNull();
    expect(document.activeElement).toBe(button);
    button.remove();
  });
});

it('treats a host that never answers as unreachable', async () => {
  const fim = new AbortController();
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(fim.signal);
  // Stays pending until the signal aborts. The request must be listening before `fim.abort()`: the
  // event fires only once, and a later listener would wait forever.
  const perdida = (_: string, { signal }: RequestInit) =>
    new Promise((_resolve, reject) => signal?.addEventListener('abort', reject));
  vi.stubGlobal('fetch', perdida);
  const resposta = TestBed.inject(FreshStartService).tryAt('/ofertas');
  fim.abort();
  expect(await resposta).toBe(false);
});

// In the first two rows the failing `fetch` doesn't count, since the device reports a connection.
// In the last row an answer outweighs `onLine: false`.
it.each<[without: boolean, onLine: boolean, type: string | undefined, platform: 'answers' | 'is gone']>([
  [false, true, 'wifi', 'is gone'],
  [false, true, undefined, 'is gone'],
  [true, false, 'wifi', 'is gone'],
  [true, true, 'none', 'is gone'],
  [false, false, 'wifi', 'answers'],
])('is without connection: %s, when the device says online %s, over %s, and the platform %s', async (...caso) => {
  const [without, onLine, type, platform] = caso;
  vi.stubGlobal('navigator', { onLine, connection: type && { type } });
  vi.stubGlobal('fetch', () =>
    platform === 'answers' ? Promise.resolve(Response.error()) : Promise.reject(new Error()),
  );
  TestBed.configureTestingModule({ providers: [provideBackEnds()] });
  await expect(TestBed.inject(NetworkService).isNotConnection()).resolves.toBe(without);
});

describe('failed requests are retried', () => {
  /** Returns the seconds at which the stream emits within 10 min. */
  const tentativas = (aCadaSegundo: (segundo: number) => void = () => undefined, stream$ = deVolta$) => {
    vi.useFakeTimers();
    // Makes the random factor 0.75 + 0.5 / 2 = 1, so that the pauses have their exact length.
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    const vistas: number[] = [];
    let segundo = 0;
    const tentando = stream$.subscribe(() => vistas.push(segundo));
    while (segundo < 600) {
      segundo += 1;
      vi.advanceTimersByTime(1000);
      aCadaSegundo(segundo);
    }
    // Without subscribers `share` lets go of its source, so the next call starts again with the
    // shortest pause.
    tentando.unsubscribe();
    return vistas;
  };
  const tocar = () => document.dispatchEvent(new Event('pointerdown'));

  it('ever more seldom while the customer does nothing, but soon while the customer keeps pressing', () => {
    // The pauses are 20, 40, 80 and then 120 s. The next signal would come at 620 s, after the
    // end.
    expect(tentativas()).toEqual([20, 60, 140, 260, 380, 500]);
    // The press at 150 s replaces the pause that would last until 260 s by one of 20 s, hence 170.
    // Those at 165 and 180 s don't put off the next signal, and the pauses stay at 20 s.
    const pressing = tentativas((segundo) => segundo >= 150 && segundo % 15 === 0 && tocar());
    expect(pressing.slice(0, 6)).toEqual([20, 60, 140, 170, 190, 210]);
  });

  it.each([
    [null, '/pagamento'],
    [{ endereco: '/pagamento' }, '/sem-conexao'],
  ])('every 20 s while the customer wants to pay: %o at %s', (state, url) => {
    history.replaceState(state, '', url);
    // The address outlives the test: left at "/pagamento", it would keep the pauses short in later
    // tests.
    onTestFinished(() => history.replaceState(null, '', '/'));
    expect(tentativas()).toHaveLength(30);
  });

  it.each([deVolta$, deVoltaSemDemora$])('not while the app is hidden, but at once on the return', (stream$) => {
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    const voltar = () => {
      hidden.mockReturnValue(false);
      avisarDeVolta();
    };
    // 570 is no multiple of 20, so this signal can't come from a timer, only from `avisarDeVolta`.
    // As the first entry, it also proves that nothing was emitted while hidden.
    expect(tentativas((segundo) => segundo === 570 && voltar(), stream$)[0]).toBe(570);
  });
});

it('goes back to the page before, and from the first one to the start page, which takes its place', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  const router = TestBed.inject(Router);
  // Also makes the router listen to steps in the history: without it `goBack` would change the
  // location but not `router.url`.
  router.initialNavigation();
  await router.navigateByUrl('/produto/9', { replaceUrl: true });
  await router.navigateByUrl('/carrinho');
  // The third step stays at "/": had the start page been added to the history instead of replacing
  // "/produto/9", it would lead back there.
  for (const url of ['/produto/9', '/', '/']) {
    TestBed.inject(GoBackService).goBack();
    await espero(() => expect(router.url).toBe(url));
  }
});
