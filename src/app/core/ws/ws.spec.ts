/*
 * Checks the web service clients together with the real `WsService`, against a simulated HTTP back
 * end. A test builds the clients with `setup`, subscribes to a call, then catches the request with
 * `expectOne` and, where the reply matters, answers it with `flush`. The tests cover the addresses
 * and headers sent, which replies count as refusals, and the conversion of dates and products.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable } from 'rxjs';
import { storeDomain } from '@app/core/api/store-api';
import { type Environment } from '@app/core/environment/environment';
import { CartoesWsService } from '@app/core/ws/clients/cartoes-ws.service';
import { CashbackWsService } from '@app/core/ws/clients/cashback-ws.service';
import { ClienteWsService } from '@app/core/ws/clients/cliente-ws.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { DescontoWsService } from '@app/core/ws/clients/desconto-ws.service';
import { InstitucionalWsService } from '@app/core/ws/clients/institucional-ws.service';
import { NotificacaoWsService } from '@app/core/ws/clients/notificacao-ws.service';
import { TrocaDevolucaoService } from '@app/core/ws/clients/troca-devolucao.service';
import { WsService } from '@app/core/ws/ws.service';
import { provideBackEnds, wsUrl } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';

describe('Platform web services', () => {
  const setup = (environment: Partial<Environment> = {}) => {
    // The providers must be set before the first `inject`, because the test module can't be
    // configured once it has created a service.
    TestBed.configureTestingModule({ providers: [provideBackEnds(environment)] });
    return {
      http: TestBed.inject(HttpTestingController),
      ws: TestBed.inject(WsService),
      cartoes: TestBed.inject(CartoesWsService),
      cashback: TestBed.inject(CashbackWsService),
      cliente: TestBed.inject(ClienteWsService),
      compra: TestBed.inject(CompraWSService),
      desconto: TestBed.inject(DescontoWsService),
      institucional: TestBed.inject(InstitucionalWsService),
      notificacao: TestBed.inject(NotificacaoWsService),
      troca: TestBed.inject(TrocaDevolucaoService),
    };
  };
  type Clients = ReturnType<typeof setup>;

  // The cases for discounts show that 0 is left out like a missing value, that the order of the
  // query is fixed by the client and not by the caller, and that '&' within a code is sent as %26.
  it.each<[string, (clients: Clients) => Observable<unknown>]>([
    ['/loja/descontos/index?/', ({ desconto }) => desconto.getDescontos({})],
    ['/loja/descontos/index?/&filial_id=3', ({ desconto }) => desconto.getDescontos({ compraId: 0, filialId: 3 })],
    [
      '/loja/descontos/index?/&compra_id=10&forma_pagamento_ids[]=2&codigo=A%26B&filial_id=3',
      ({ desconto }) => desconto.getDescontos({ filialId: 3, codigo: 'A&B', formaPagamentoId: 2, compraId: 10 }),
    ],
    [
      '/loja/cashback/extrato/2024-03-01T00:00:00-03:00/2024-03-31T23:59:59-03:00',
      ({ cashback }) => cashback.getExtratoCashback(1, '2024-03-01T00:00:00-03:00', '2024-03-31T23:59:59-03:00'),
    ],
  ])('are asked for %s', (path, call) => {
    const clients = setup();
    // Nothing is sent until someone subscribes, so without this `expectOne` would find no request.
    call(clients).subscribe();
    clients.http.expectOne(wsUrl(path));
  });

  // With an empty `wsUrl`, the address is built from the shared services' address plus '/ws'. The
  // headers show that `FilialID` is added to the common headers and doesn't replace them.
  it('lie beside the shared services when the store names no address of their own', () => {
    const { institucional, http } = setup({ wsUrl: '' });
    institucional.getPaginasInstitucionais(5).subscribe();
    const { request } = http.expectOne('https://servicos.example/ws/loja/paginas/index/5');
    expect(request.headers.get('FilialID')).toBe('5');
    expect(request.headers.get('OrganizationId')).toBe('7');
  });

  // With no `domainKey`, the domain comes from the host name, without a leading 'www' or 'site'.
  it.each(['loja.example', 'www.loja.example', 'site.loja.example'])('know the store by its address %s', (hostname) => {
    expect(storeDomain({ domainKey: '' } as Environment, hostname)).toBe('loja.example');
  });

  it("learn the phone app's version as soon as it is known, and none from a browser", async () => {
    const { ws } = setup();
    // The version is read asynchronously from the constructor on, so this must be checked before
    // the first `await`. Requests sent that early carry no version.
    expect(ws.defaultHeaders).not.toHaveProperty('App-Version');
    // The test runs in a browser, where the app has no version: the app then sends "9.9.9".
    await espero(() => expect(ws.defaultHeaders).toHaveProperty('App-Version', '9.9.9'));

    // `WsService` decides in its constructor whether to ask for the version, so a new module is
    // needed to build one that isn't in the app.
    TestBed.resetTestingModule();
    const site = setup({ isApp: false }).ws;
    // Lets pending promises settle first. Otherwise the header might be missing only because it
    // was too early.
    await new Promise((resolve) => setTimeout(resolve));
    expect(site.defaultHeaders).not.toHaveProperty('App-Version');
  });

  const registrar = ({ cliente }: Clients) => cliente.registrarDispositivo('abc', 'ios', 1);
  const verificar = ({ compra }: Clients) => compra.verificarPagamentoDigital(1, 2, 3);
  const apagarCartao = ({ cartoes }: Clients) => cartoes.deletarCartao(61);
  const marcarLida = ({ notificacao }: Clients) => notificacao.setNotificationRead(4);

  // The operations differ in strictness. A device needs `success: true` and no `error`. A payment
  // check accepts `success: false`, which only means that the customer hasn't paid yet, but not an
  // `error`. A card's deletion fails on `success: false`. A read mark may have an empty reply, but
  // one with content needs `success: true`.
  it.each<[string, (clients: Clients) => Observable<unknown>, object | null, boolean]>([
    ['a device', registrar, { success: true }, true],
    ['a device', registrar, { success: false, message: 'Não' }, false],
    ['a device', registrar, { success: true, error: true, message: 'Não' }, false],
    ['a payment check', verificar, { success: false }, true],
    ['a payment check', verificar, { success: true, error: 'x', message: 'Não' }, false],
    ['a deleted card', apagarCartao, { success: false, message: 'Não' }, false],
    ['a read mark', marcarLida, null, true],
    ['a read mark', marcarLida, { message: 'Não' }, false],
  ])('answer %s with %o: accepted %s', (_, call, reply, accepted) => {
    const clients = setup();
    const outcome = { next: vi.fn(), error: vi.fn() };

    call(clients).subscribe(outcome);
    // Accepts any address, as only the reply matters here, but still fails unless exactly one
    // request was sent. `flush` answers with status 200, so a refusal has to be found in the body.
    clients.http.expectOne(() => true).flush(reply);

    // An accepted reply is passed on unchanged. A refused one becomes an error with status 400
    // that carries the reply's `message`.
    if (accepted) expect(outcome.next).toHaveBeenCalledWith(reply);
    else expect(outcome.error).toHaveBeenCalledWith({ status: 400, error: { error: 'Não' } });
  });

  it('send dates as texts, and leave absent ones out', () => {
    const { notificacao, troca, http } = setup();
    const replies: unknown[] = [];

    notificacao.getNotificacoes(1).subscribe(({ notificacoes }) => replies.push(notificacoes));
    http
      .expectOne(wsUrl('/loja/notificacoes'))
      .flush({ notificacoes: [{ id: 4, data_envio: '2024-03-05T14:07:09', data_final: null }] });
    troca
      .getDetalhesDaCompra(1, 2)
      .subscribe(({ data_entrega, data_entregue, produtos }) =>
        replies.push({ data_entrega, data_entregue, produtos }),
      );
    http.expectOne(wsUrl('/loja/compras/detalhe-troca-devolucao/1/2')).flush({
      pedido: {
        data_entrega: '2024-03-05',
        produtos_formatados: [{ id: 8, descricao: 'Arroz 5kg', produto: { descricao: 'Arroz', imagem: 'a.png' } }],
      },
    });

    // Texts without a time zone are read as local time, and a date alone as local midnight; months
    // count from 0, so 2 is March. Both null and a missing date become undefined. `toMatchObject`
    // ignores further fields, such as the nested `produto`.
    expect(replies).toMatchObject([
      [{ id: 4, data_envio: new Date(2024, 2, 5, 14, 7, 9), data_final: undefined }],
      {
        data_entrega: new Date(2024, 2, 5),
        data_entregue: undefined,
        produtos: [{ id: 8, descricao: 'Arroz 5kg', imagem: 'a.png' }],
      },
    ]);
  });
});
