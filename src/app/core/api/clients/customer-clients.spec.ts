/*
 * Checks the customer and list clients at the HTTP level: the method, path and body they send, how
 * they read dates, and that a refusal sent with status 200 counts as a failure. `setup` swaps in
 * test back ends and hands out the clients with the controller that catches their requests. A
 * reply given with `flush` reaches the subscriber at once, so the tests need no waiting.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable } from 'rxjs';
import { AplicativoApiService } from '@app/core/api/clients/aplicativo-api.service';
import { CampanhaIndicacaoService } from '@app/core/api/clients/campanha-indicacao.service';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { ListaApiService } from '@app/core/api/clients/lista-api.service';
import { ListaItensApiService } from '@app/core/api/clients/lista-itens-api.service';
import { type ClienteCadastro } from '@app/core/models/cliente';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';

describe('Clients of the customer and the lists', () => {
  const setup = () => {
    TestBed.configureTestingModule({ providers: [provideBackEnds()] });
    return {
      http: TestBed.inject(HttpTestingController),
      aplicativo: TestBed.inject(AplicativoApiService),
      campanha: TestBed.inject(CampanhaIndicacaoService),
      cliente: TestBed.inject(ClienteApiService),
      lista: TestBed.inject(ListaApiService),
      itens: TestBed.inject(ListaItensApiService),
    };
  };
  type Clients = ReturnType<typeof setup>;

  const itensDaLista = '/filial/1/centro_distribuicao/2/loja/listas/personalizadas/9/itens';

  // A row holds the expected request line, the call and the expected body, with null for none.
  // Page 1 is sent even when the call doesn't name it, the department comes before the page in the
  // arguments, and `lista_id: 12` moves from the payload into the path, so the body is just the
  // name.
  it.each<[string, (clients: Clients) => Observable<unknown>, unknown]>([
    [`GET ${itensDaLista}?page=1`, ({ itens }) => itens.getItensMinhaLista(1, 2, 9), null],
    [`GET ${itensDaLista}?page=2&departamento=30`, ({ itens }) => itens.getItensMinhaLista(1, 2, 9, 30, 2), null],
    [
      'PUT /filial/1/centro_distribuicao/2/loja/listas/edit/12',
      ({ lista }) => lista.editarLista(1, 2, { lista_id: 12, nome: 'Festa' }),
      { nome: 'Festa' },
    ],
    ['PUT /loja/clientes/edit/', ({ cliente }) => cliente.editDadosCliente({ password: 's' }), { password: 's' }],
  ])('send %s', (line, call, body) => {
    const clients = setup();
    // Splitting at the space gives the method and the path, so a path in the table must not
    // contain a space.
    const [method, path = ''] = line.split(' ');

    call(clients).subscribe();

    const { request } = clients.http.expectOne(apiUrl(path));
    expect([request.method, request.body ?? null]).toEqual([method, body]);
  });

  it('ask the platform for the app record without naming an organisation', () => {
    const { aplicativo, http } = setup();
    aplicativo.getAplicativo(7).subscribe();
    const { request } = http.expectOne('https://servicos.example/aplicativos/7');
    expect(request.headers.keys()).toEqual(['Content-Type']);
  });

  it('take a date without a time for a day here, and leave an absent one absent', () => {
    const { campanha, cliente, http } = setup();
    const replies: unknown[] = [];

    cliente.addCliente({} as ClienteCadastro, 1).subscribe((reply) => replies.push(reply));
    http
      .expectOne(apiUrl('/filial/1/loja/clientes/add'))
      .flush({ cliente: { id: 3, data_nascimento: '1990-05-20' }, token: 'abc' });
    campanha.getDescontosIndicacao(1).subscribe(({ data }) => replies.push(data));
    http
      .expectOne(apiUrl('/filial/1/loja/campanha-indicacao-descontos'))
      .flush({ data: [{ motivo: 'Amigo', created: '2024-03-05T14:07:09', validade: null }] });

    // `new Date('1990-05-20')` would mean midnight UTC, which is still 19 May in Brazil; the
    // expected value is midnight local time. Months count from 0, so May is 4 and March is 2. A
    // null `validade` must not stay null: `toEqual` takes undefined and a missing field as equal,
    // but not null.
    expect(replies).toEqual([
      { cliente: { id: 3, data_nascimento: new Date(1990, 4, 20) }, token: 'abc' },
      [{ motivo: 'Amigo', created: new Date(2024, 2, 5, 14, 7, 9), validade: undefined }],
    ]);
  });

  it.each<[string, (clients: Clients) => Observable<unknown>, string]>([
    ['a sign-up', ({ cliente }) => cliente.addCliente({} as ClienteCadastro, 1), '/filial/1/loja/clientes/add'],
    [
      'an SMS login',
      ({ cliente }) => cliente.validarPinLogin(1, '1', '2', '3'),
      '/filial/1/loja/validar_pin_para_login',
    ],
    ['a change of data', ({ cliente }) => cliente.editDadosCliente({ password: '' }), '/loja/clientes/edit/'],
    ['a load', ({ cliente }) => cliente.getInformacoesCliente(), '/loja/cliente/index'],
  ])('fail when %s is refused with status 200', (_, call, path) => {
    const clients = setup();
    // The status alone says success, so the clients have to look at the body. The subscriber must
    // get an error that holds the whole refusal, and no value.
    const refusal = { success: false, error: 'Não foi possível' };
    const outcome = { next: vi.fn(), error: vi.fn() };

    call(clients).subscribe(outcome);
    clients.http.expectOne(apiUrl(path)).flush(refusal);

    expect(outcome.next).not.toHaveBeenCalled();
    expect(outcome.error).toHaveBeenCalledWith({ status: 200, error: refusal });
  });
});
