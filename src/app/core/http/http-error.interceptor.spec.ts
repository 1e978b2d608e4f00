import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { httpErrorInterceptor } from '@app/core/http/http-error.interceptor';
import { apiUrl, provideBackEnds, wsUrl } from '@app/testing/back-ends';

describe('a failed request', () => {
  const errors = [{ message: 'Falta o nome' }, { message: 'Falta o CEP' }];

  const pedir = (url: string) => {
    document.body.innerHTML = '<div id="component-injector-target"></div>';
    onTestFinished(() => document.body.replaceChildren());
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        provideHttpClient(withInterceptors([httpErrorInterceptor])),
        provideHttpClientTesting(),
      ],
    });
    const recebido = vi.fn();
    TestBed.inject(HttpClient).get(url).subscribe({ error: recebido });
    return { pedido: TestBed.inject(HttpTestingController).expectOne(url), recebido };
  };

  const avisos = () => [...document.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());

  const falhar = (url: string, status: number, corpo: object | string | null) => {
    const { pedido, recebido } = pedir(url);
    if (status) pedido.flush(corpo, { status, statusText: 'Refused' });
    else pedido.error(new ProgressEvent('error'));
    expect(recebido).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status }));
    return avisos();
  };

  it.each([
    [0, null, ['Erro de conexão à Internet. Favor tentar novamente.']],
    [400, { errors }, []],
    [400, null, []],
    [400, 'Bad Request', ['A requisição não pode ser concluida.']],
    [400, { message: 'Só para a página' }, ['A requisição não pode ser concluida.']],
    [400, { message: 'Só para a página', error: 'CEP inválido' }, ['CEP inválido']],
    [401, { error: '' }, ['Você deve estar logado para acessar.']],
    [404, { errors: [], error: { message: 'Sem esse produto' } }, ['Sem esse produto']],
    [422, { errors }, ['Falta o nome, Falta o CEP']],
    [500, { error: 'SQL' }, ['Erro interno do servidor.']],
    [418, '<html>', ['Erro desconhecido.']],
  ])('with status %i and body %j says %j, once', (status, corpo, avisos) => {
    expect(falhar(apiUrl('/loja'), status, corpo)).toEqual(avisos);
  });

  it.each([
    [wsUrl('/loja'), 1],
    [apiUrl('/loja'), 0],
  ])('with status 409 from %s asks for a new version %i times', async (url, vezes) => {
    expect(falhar(url, 409, null)).toEqual(['Existem dados conflitantes com esse registro.']);
    await TestBed.inject(ApplicationRef).whenStable();
    const dialogos = [...document.querySelectorAll('qor-dialog')];
    expect(dialogos.filter(({ textContent }) => textContent.includes('Nova versão do App'))).toHaveLength(vezes);
  });

  it.each([0, 400, 500])('with status %i is nobody’s any more once its customer has logged out', (status) => {
    localStorage.setItem('cliente-token', 'da Ana');
    const { pedido, recebido } = pedir(apiUrl('/loja'));
    TestBed.inject(ClienteTokenService).clearToken();
    if (status) pedido.flush(null, { status, statusText: 'Refused' });
    else pedido.error(new ProgressEvent('error'));
    // Whoever asked takes it for the end of the login: nothing is read or sent again.
    expect([recebido.mock.lastCall, avisos()]).toEqual([[expect.objectContaining({ status: 401 })], []]);
  });
});
