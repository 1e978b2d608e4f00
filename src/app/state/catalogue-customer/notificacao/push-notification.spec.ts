/*
 * Exercises the push service from the plugin's events down to the requests, toasts, dialogs and
 * addresses they lead to. In most tests `setup` builds an injector with a faked HTTP back end and
 * a blank page for every address, and hands out helpers around it; one test runs against the demo
 * store instead. Events enter through `raise`, and a test then takes the expected request with
 * `sent` and answers it by hand. The toast container, the dialog mock, the plugin's listeners and
 * `localStorage` lie outside the injector, so the hooks and tests have to reset them.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { addMinutes, subMinutes } from 'date-fns';
import { BehaviorSubject, EMPTY } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type DadosNotificacao } from '@app/core/models/notificacao';
import { PushNotifications } from '@app/core/native/push-notifications';
import { DialogService } from '@app/core/overlays/dialog.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { PushNotificationService } from '@app/state/catalogue-customer/notificacao/push-notification.service';
import { provideBackEnds, wsUrl } from '@app/testing/back-ends';
import { browserPlugin, raise } from '@app/testing/browser-plugin';
import { tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { abrirLoja, ANA, get } from '@app/testing/visit';

@Component({ template: '' })
class PageComponent {}

describe('push messages', () => {
  const target = document.createElement('div');
  target.id = 'component-injector-target';
  // `EMPTY` completes without a value, so code that waits for an answer to the dialog never gets
  // one.
  const dialog = { perguntar: vi.fn(() => EMPTY), clearAllOfPage: vi.fn() };

  const setup = (platform: 'android' | 'ios' = 'android') => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    // A subscriber gets branch 1 at once, and `filial$.next` plays a later change of branch.
    const filial$ = new BehaviorSubject({ id: 1 });
    // The catch-all route accepts whatever address the service builds, so `router.url` shows
    // exactly where it went.
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds({ isApp: false }),
        provideRouter([{ path: '**', component: PageComponent }]),
        { provide: DialogService, useValue: dialog },
        { provide: FilialFacade, useValue: { filial$ } },
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    return {
      service: TestBed.inject(PushNotificationService),
      router: TestBed.inject(Router),
      cliente: TestBed.inject(ClienteTokenService),
      filial$,
      /** Expects exactly one request to this path, and returns it. The test answers the request through `call`. */
      sent: (path: string) => {
        // `expectOne` throws unless a single open request matches, and takes that request off the
        // open list. Calling `sent` twice for one path therefore needs two requests.
        const call = http.expectOne(wsUrl(path));
        return { call, body: call.request.body, filial: call.request.headers.get('FilialID') };
      },
      // Fails on requests that no `sent` call has collected yet, so collect the expected ones
      // first.
      nothingElseSent: () => http.verify(),
    };
  };
  beforeEach(() => document.body.append(target));
  afterEach(async () => {
    // Needed after the test that fakes `setTimeout`; otherwise the fake clock would stay in place
    // for the tests that follow.
    vi.useRealTimers();
    vi.restoreAllMocks();
    localStorage.clear();
    target.remove();
    // The listeners hang on the plugin, not on the injector. Left in place, the service of a
    // finished test would still react to events raised in the next one.
    await PushNotifications.removeAllListeners();
  });

  // `allowed` is the permission found at the start, `answer` what the user would reply. Only
  // 'prompt' leads to a question. In the first two rows the answer contradicts the permission, so
  // asking needlessly would show in the counts: 'denied' with 'granted' must give 0 questions and
  // 0 registrations.
  it.each([
    { allowed: 'granted', answer: 'denied', asks: 0, registers: 1 },
    { allowed: 'denied', answer: 'granted', asks: 0, registers: 0 },
    { allowed: 'prompt', answer: 'granted', asks: 1, registers: 1 },
    { allowed: 'prompt', answer: 'denied', asks: 1, registers: 0 },
  ] as const)('registers the device only when allowed ($allowed, $answer)', async (device) => {
    const { service, sent } = setup('ios');
    const plugin = await browserPlugin(PushNotifications);
    vi.spyOn(plugin, 'checkPermissions').mockResolvedValue({ receive: device.allowed });
    const ask = vi.spyOn(plugin, 'requestPermissions').mockResolvedValue({ receive: device.answer });
    // Like an iPhone, report the token only once and immediately.
    const register = vi
      .spyOn(plugin, 'register')
      .mockImplementation(() => raise(PushNotifications, 'registration', { value: 'abc' }));

    // The token is reported during `register` and not repeated, so the request below appears only
    // if the service listens before it registers.
    await service.initialize();
    expect([ask.mock.calls.length, register.mock.calls.length]).toEqual([device.asks, device.registers]);
    if (device.registers) expect(sent('/loja/notificacoes/save_token').body).toEqual({ token: 'abc', platform: 'ios' });
  });

  it('sends a new token to every branch, whatever they answer, and a known one to none', async () => {
    const { service, filial$, sent, nothingElseSent } = setup();
    const path = '/loja/notificacoes/save_token';
    await service.registerListener();

    await raise(PushNotifications, 'registration', { value: 'abc' });
    expect(service.getNotificationToken()).toBe('abc');
    const first = sent(path);
    expect(first).toMatchObject({ body: { token: 'abc', platform: 'android' }, filial: '1' });
    // Even a refused save counts as sent: the same token raised again below causes no second
    // request to branch 1.
    first.call.flush({ success: false, message: 'Não' });

    await raise(PushNotifications, 'registration', { value: 'abc' });
    nothingElseSent();

    // A change of branch is enough to send the known token again, without a new event from the
    // plugin.
    filial$.next({ id: 2 });
    const second = sent(path);
    expect(second.filial).toBe('2');
    // A server error must not end the service's subscription, or 'def' and branch 3 below would
    // get no request.
    second.call.flush(null, { status: 500, statusText: 'Failed' });

    await raise(PushNotifications, 'registration', { value: 'def' });
    sent(path).call.flush({ success: true });
    filial$.next({ id: 3 });
    expect(sent(path)).toMatchObject({ body: { token: 'def' }, filial: '3' });
  });

  it('registers the device for the customer and removes it, once it has a token', () => {
    const { service, cliente, filial$, sent, nothingElseSent } = setup('ios');
    // There is no push token yet, so neither the removal nor the registration may send anything,
    // even with a customer logged in.
    service.removerDispositivo();
    cliente.setToken('ana');
    service.registrarDispositivo();
    nothingElseSent();

    service.saveNotificationToken('abc');
    service.registrarDispositivo();
    const registration = sent('/loja/clientes/registrar-dispositivo');
    expect(registration).toMatchObject({ body: { registrationId: 'abc', plataforma: 'ios' }, filial: '1' });
    // The refused registration doesn't matter to the removal, which is still sent, and with the
    // customer already logged out.
    registration.call.flush(null, { status: 400, statusText: 'Refused' });
    cliente.clearToken();
    service.removerDispositivo();
    expect(sent('/loja/clientes/remover-dispositivo')).toMatchObject({ body: { registrationId: 'abc' }, filial: '1' });
    // Unlike the token in the test above, the registration and the removal aren't repeated for a
    // new branch.
    filial$.next({ id: 2 });
    nothingElseSent();
  });

  it('removes the device once the network is back, but not after the next customer has logged in', () => {
    const { service, cliente, sent, nothingElseSent } = setup();
    const removal = () => sent('/loja/clientes/remover-dispositivo').call;
    service.saveNotificationToken('abc');
    service.removerDispositivo();
    // A `ProgressEvent` stands for a failed connection rather than an answer with a status. The
    // next `removal()` finds a fresh request, so the service has repeated the removal by itself.
    removal().error(new ProgressEvent('error'));
    removal().flush({ success: true });

    service.removerDispositivo();
    removal().error(new ProgressEvent('error'));
    // This repeated removal stays unanswered while the next customer logs in. It has to be
    // cancelled, because arriving late it could undo the registration of the same device for
    // 'bruno'.
    const late = removal();
    cliente.setToken('bruno');
    service.registrarDispositivo();
    expect(late.cancelled).toBe(true);
    sent('/loja/clientes/registrar-dispositivo').call.flush({ success: true });
    nothingElseSent();
  });

  it('shows a message that comes while the app is open, marks it read and opens its page on a tap', async () => {
    // Only `setTimeout` is faked; promises, which the awaited calls depend on, run as usual.
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    const { service, router, sent } = setup();
    await service.pushNotificationReceived();
    const toasts = () =>
      [...target.querySelectorAll<HTMLElement>('qor-message')].map((toast) => toast.textContent.trim());

    // Of these three messages, the one without `data` shows no toast, and the one without a title
    // gets the default text. Only the last has an `id`, so exactly one message is marked as read,
    // with '5' turned into the number 5.
    await raise(PushNotifications, 'pushNotificationReceived', { title: 'Sem dados' });
    await raise(PushNotifications, 'pushNotificationReceived', { data: { model: 'Indicacoes' } });
    await raise(PushNotifications, 'pushNotificationReceived', {
      title: 'Chegou',
      data: { model: 'Carrinho', id: '5' },
    });
    expect(toasts()).toEqual(['Você recebeu uma nova notificação', 'Chegou']);
    expect(sent('/loja/notificacoes/set_notification_read').body).toEqual({ notificationId: 5 });

    // The tap opens the page for 'Carrinho' and closes that toast alone; the other one stays.
    target.querySelector<HTMLElement>('qor-message:last-child')?.click();
    await espero(() => expect(router.url).toBe('/carrinho'));
    expect(toasts()).toEqual(['Você recebeu uma nova notificação']);
  });

  it('on an iPhone, answers only the tap on a message', async () => {
    // With a customer logged in, the read mark goes to the `_by_client` path instead of the one
    // used in the test above.
    localStorage.setItem('cliente-token', 'ana');
    const { service, router, sent, nothingElseSent } = setup('ios');
    await service.pushNotificationReceived();
    await service.pushNotificationActionPerformed();
    // Here the fields carry the prefix `gcm.notification.`, and the service must find them under
    // it: 'Receita' and '8' become `/receita/8`.
    const data = { 'gcm.notification.model': 'Receita', 'gcm.notification.receita': '8', 'gcm.notification.id': '5' };

    await raise(PushNotifications, 'pushNotificationReceived', { title: 'Chegou', data });
    expect(target.childElementCount).toBe(0);
    nothingElseSent();

    await raise(PushNotifications, 'pushNotificationActionPerformed', { actionId: 'tap', notification: { data } });
    await espero(() => expect(router.url).toBe('/receita/8'));
    expect(sent('/loja/notificacoes/set_notification_read_by_client').body).toEqual({ notificationId: 5 });
  });

  it('a message that was tapped is read in the store, too', async () => {
    const { loja } = await abrirLoja();
    // A function, so that each check looks the record up again instead of holding on to an old
    // object.
    const aviso = () => loja.mundo.conteudo.notificacoes.find(({ id }) => id === 11);
    expect(aviso()?.cliente_notificacoes).toEqual([{ visualizada: false }]);
    get(ClienteTokenService).setToken(tokenDoCliente(ANA));
    await get(PushNotificationService).pushNotificationActionPerformed();
    const data = { model: 'Indicacoes', id: '11' };
    await raise(PushNotifications, 'pushNotificationActionPerformed', { actionId: 'tap', notification: { data } });
    await espero(() => expect(aviso()?.cliente_notificacoes).toEqual([{ visualizada: true }]));
  });

  // The tables below call `later` and `earlier` while the tests are being collected, so the minute
  // counts from then and not from the start of a test.
  const later = () => addMinutes(new Date(), 1).toISOString();
  const earlier = () => subMinutes(new Date(), 1).toISOString();
  const colecao = (record: object) => ({ model: 'Colecao', colecao: JSON.stringify(record) });
  // The default end date comes first in the object, so a record can override it, as the case with
  // `data_final: null` does.
  const oferta = (record: object) => ({ model: 'Oferta', oferta: JSON.stringify({ data_final: later(), ...record }) });

  // Ids and links are encoded as single path segments, so '3/..?a#b' becomes `3%2F..%3Fa%23b` and
  // can't add segments, a query or a fragment. An offer with `tipo_oferta_id` 4, as number or
  // text, opens the product page, while 1 opens the offer's details. For 'push_transacional', a
  // `compra` decides on `/pagamento` even though `page` says 'Carrinho'.
  it.each<[url: string, dados: DadosNotificacao]>([
    ['/produto/3/arroz', { model: 'Produto', produto: '{"id":3,"link":"arroz"}' }],
    ['/produto/3', { model: 'Produto', produto: '{"id":3,"link":""}' }],
    ['/produto/3%2F..%3Fa%23b/x%2Fy', { model: 'Produto', produto: '{"id":"3/..?a#b","link":"x/y"}' }],
    ['/colecoes/4/natal', colecao({ id: 4, slug: 'natal', data_final: later() })],
    ['/produto/12/leve-3', oferta({ oferta_id: 12, tag: 'leve-3', tipo_oferta_id: 4 })],
    ['/produto/12/leve-3', oferta({ oferta_id: '12', tag: 'leve-3', tipo_oferta_id: '4' })],
    ['/ofertas-detalhes/12', oferta({ oferta_id: 12, tag: 'leve-3', tipo_oferta_id: 1 })],
    ['/minha-conta/detalhes-compra/9', { model: 'DetalheDoPedido', compra: '9' }],
    ['/produto/3/cafe-forte', { model: 'ProdutoDetalhe', produto: '3', produto_descricao: 'Café Forte' }],
    ['/pagamento', { model: 'push_transacional', page: 'Carrinho', compra: '9' }],
    ['/carrinho', { model: 'push_transacional', page: 'Carrinho' }],
    ['/convide-amigos', { model: 'IndicacoesDescontos' }],
  ])('opens %s', async (url, dados) => {
    const { service, router } = setup();
    service.performAction(dados);
    await espero(() => expect(router.url).toBe(url));
  });

  // A record counts as gone if it is absent, is the JSON text 'null', is cut off, has no id, or
  // has an end date that is past, unreadable or null.
  it.each<[title: string, subTitle: string, dados: DadosNotificacao]>([
    ['Produto', 'esse Produto', { model: 'Produto' }],
    ['Produto', 'esse Produto', { model: 'Produto', produto: 'null' }],
    ['Produto', 'esse Produto', { model: 'Produto', produto: '{"id":' }],
    ['Colecao', 'essa Colecao', colecao({ id: 4, data_final: earlier() })],
    ['Colecao', 'essa Colecao', colecao({ id: 4, data_final: 'amanhã' })],
    ['Colecao', 'essa Colecao', colecao({ data_final: later() })],
    ['Oferta', 'essa Oferta', oferta({ oferta_id: 12, data_final: null })],
  ])('says that the %s is gone (%#)', (title, text, dados) => {
    const { service, router } = setup();
    service.performAction(dados);
    expect(dialog.perguntar).toHaveBeenLastCalledWith({
      title: `${title} Indisponível`,
      subTitle: `Infelizmente a notificação para ${text} está expirada!`,
    });
    // Read straight after the synchronous call, null means that no navigation has been started.
    expect(router.getCurrentNavigation()).toBeNull();
  });

  // Missing fields of these models are ignored silently, without the dialog that 'Produto' gets.
  // 'constructor' is a name that every plain object inherits, so looking a model up in an object
  // must not take it for a known one.
  it.each([
    null,
    {},
    { model: 'DetalheDoPedido' },
    { model: 'ProdutoDetalhe' },
    { model: 'Receita' },
    { model: 'constructor' },
    { model: 'push_transacional' },
  ])('does nothing with %o', (dados) => {
    const { service, router } = setup();
    // The mock is shared by all the tests, so calls from earlier ones have to be forgotten first.
    dialog.perguntar.mockClear();
    service.performAction(dados);
    expect([router.getCurrentNavigation(), dialog.perguntar.mock.calls]).toEqual([null, []]);
  });
});
