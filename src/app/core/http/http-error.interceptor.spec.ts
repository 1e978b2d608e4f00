/*
 * Checks what `httpErrorInterceptor` makes of a failed request: how often it is sent, what its
 * sender receives, and which message the customer sees. `pedir` sends a request through the real
 * interceptors and returns functions that answer it by hand, while `avisos` reads and removes the
 * toasts in the document. Many cases then pass the failure to `RecusaService` as a sender would,
 * to prove that exactly one side reports it. A failure has to reach `recebido` before a test can
 * examine it.
 */
import { HttpClient, HttpContext, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { comOpcoes } from '@app/core/api/contexto-do-pedido';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { httpErrorInterceptor } from '@app/core/http/http-error.interceptor';
import { RecusaService } from '@app/core/http/recusa.service';
import { writesGoOn } from '@app/core/http/writes-go-on.interceptor';
import { type ApiError } from '@app/core/models/api';
import { apiUrl, provideBackEnds, wsUrl } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';

const SEM_REDE = 'Erro de conexão à Internet. Favor tentar novamente.';

describe('a failed request', () => {
  const errors = [{ message: 'Falta o nome' }, { message: 'Falta o CEP' }];

  const pedir = (url: string, metodo = 'GET', context = new HttpContext()) => {
    document.body.innerHTML = '<div id="component-injector-target"></div>';
    // Empties the page after the test, so that a toast or dialog left over can't be counted by the
    // next one.
    onTestFinished(() => document.body.replaceChildren());
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        provideHttpClient(withInterceptors([httpErrorInterceptor, writesGoOn])),
        provideHttpClientTesting(),
      ],
    });
    const recebido = vi.fn<(falha: ApiError) => void>();
    const resposta = vi.fn();
    const resposta$ = TestBed.inject(HttpClient).request(metodo, url, { context });
    // Each call subscribes anew to the same `resposta$`. The request and its `context` stay the
    // same object, so marks that the interceptor has set there are still present at the second
    // sending.
    const enviar = () => resposta$.subscribe({ next: resposta, error: recebido });
    enviar();
    const responder = (status: number, corpo: object | string | null = null) => {
      // Takes the open request off the controller's list. It throws if there is none, so each
      // further call also proves that a retry was sent.
      const pedido = TestBed.inject(HttpTestingController).expectOne(url);
      // Status 0 stands for a broken connection: the request fails without a reply, and `corpo` is
      // ignored.
      if (status) pedido.flush(corpo, { status, statusText: 'Answered' });
      else pedido.error(new ProgressEvent('error'));
      avisarDeVolta(); // makes the app retry at once
    };
    /** Gives the same answer to the request and to each retry, until the app gives up. */
    const responderSempre = (status: number, corpo?: object | string | null) => {
      // There is no waiting in this loop, so it relies on the retry being sent before `responder`
      // returns. It works for requests with and without retries, because it stops at the first
      // failure that the sender receives.
      while (!recebido.mock.calls.length) responder(status, corpo);
    };
    return { enviar, responder, responderSempre, recebido, resposta };
  };

  /** Returns the texts of all toasts, and removes the toasts. */
  const avisos = () =>
    [...document.querySelectorAll('qor-message')].map((aviso) => {
      aviso.remove();
      return aviso.textContent.trim();
    });

  const falhar = (url: string, status: number, corpo: object | string | null) => {
    const { responderSempre, recebido } = pedir(url);
    responderSempre(status, corpo);
    // The failures of the single tries must stay hidden: the sender gets only the last one.
    expect(recebido).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status }));
    return avisos();
  };

  // With status 400, an object without `message`, or no body, gives no toast, because the sender
  // has to explain it. A plain string or a body with `message` gives one, but the text of
  // `message` itself isn't shown; `error` is. Several `errors` are joined by a comma, or by a
  // space alone if the texts end with a full stop.
  it.each([
    [0, null, [SEM_REDE]],
    [400, { errors }, []],
    [400, null, []],
    [400, 'Bad Request', ['A requisição não pode ser concluida.']],
    [400, { message: 'Só para a página' }, ['A requisição não pode ser concluida.']],
    [400, { message: 'Só para a página', error: 'CEP inválido' }, ['CEP inválido']],
    [401, { error: '' }, ['Você deve estar logado para acessar.']],
    [404, { errors: [], error: { message: 'Sem esse produto' } }, ['Sem esse produto']],
    [422, { errors }, ['Falta o nome, Falta o CEP']],
    [422, { errors: [{ message: 'Falta o nome.' }, { message: 'Falta o CEP.' }] }, ['Falta o nome. Falta o CEP.']],
    [500, { error: 'SQL' }, ['Erro interno do servidor.']],
    [418, '<html>', ['Erro desconhecido.']],
  ])('with status %i and body %j says %j, once', (status, corpo, ditos) => {
    expect(falhar(apiUrl('/loja'), status, corpo)).toEqual(ditos);
  });

  // `layer` means that the interceptor shows the toast, `sender` that it leaves this to the
  // caller. For example, a POST with status 0 may have been carried out, so the sender reports it,
  // while a PUT refused with 422 surely failed and is reported by the interceptor.
  it.each<[string, string, number, 'layer' | 'sender', string, HttpContext?]>([
    ['a reading without an answer', 'GET', 0, 'layer', SEM_REDE],
    ['a reading of a store in trouble', 'GET', 502, 'layer', 'Hoje não'],
    ['a change without an answer', 'POST', 0, 'sender', SEM_REDE],
    ['a change at a store in trouble', 'DELETE', 502, 'sender', 'Hoje não'],
    ['a refused change', 'PUT', 422, 'layer', 'Hoje não'],
    ['what a form may show better', 'POST', 400, 'sender', 'Hoje não'],
    ['a silent reading', 'GET', 0, 'sender', SEM_REDE, comOpcoes({ calada: true })],
    ['a silent question', 'POST', 401, 'sender', 'Hoje não', comOpcoes({ calada: true })],
  ])('%s is reported once, by the interceptor or by the sender', (_, metodo, status, quem, texto, context) => {
    const { responderSempre, recebido } = pedir(apiUrl('/loja'), metodo, context);
    responderSempre(status, { error: 'Hoje não' });
    expect(avisos()).toEqual(quem === 'layer' ? [texto] : []);
    // NgRx freezes the failures that it stores. `RecusaService` must accept a frozen failure.
    const falha = Object.freeze(recebido.mock.lastCall?.[0] ?? expect.fail('no failure'));
    // Plays the part of the sender. The toasts of the interceptor were removed by the first
    // `avisos()`, so a second message for the same failure would show up below.
    TestBed.inject(RecusaService).mostrar(falha);
    expect(avisos()).toEqual(quem === 'sender' ? [texto] : []);
  });

  // A reading gets at most four tries: `[503, 0, 0, 0]` is the first one and three retries. Status
  // 422 ends the retries at once, since it is a real answer. A POST is repeated only with
  // `soLeitura`.
  it.each([
    { metodo: 'GET', respostas: [0, 429, 503, 200], ditos: [] },
    { metodo: 'GET', respostas: [503, 0, 0, 0], ditos: [SEM_REDE] },
    { metodo: 'GET', respostas: [0, 422], ditos: ['Dados inválidos.'] },
    { metodo: 'POST', respostas: [0, 200], ditos: [], context: comOpcoes({ soLeitura: true }) },
    { metodo: 'POST', respostas: [0], ditos: [] },
  ])('is repeated only if it changes nothing: $metodo, $respostas', ({ metodo, respostas, ditos, context }) => {
    const { responder, recebido, resposta } = pedir(apiUrl('/'), metodo, context);
    for (const status of respostas) responder(status);
    // Fails if a request is still open, that is, if there was one retry more than `respostas`
    // lists.
    TestBed.inject(HttpTestingController).verify();
    expect(avisos()).toEqual(ditos);
    expect([resposta, recebido].map(({ mock }) => mock.calls.length)).toEqual(
      respostas.includes(200) ? [1, 0] : [0, 1],
    );
  });

  it('that is sent again gets one try, and no second message', () => {
    const { enviar, responder, responderSempre, recebido } = pedir(apiUrl('/loja'));
    responderSempre(0);
    expect(avisos()).toEqual([SEM_REDE]);
    // The first failure has set `DE_NOVO` in the shared context. The second sending therefore
    // skips `insistir`, so a single answer is enough to make it fail, and its failure is left to
    // the sender.
    enviar();
    responder(0);
    TestBed.inject(HttpTestingController).verify();
    expect([recebido.mock.calls.length, avisos()]).toEqual([2, []]);
  });

  it.each([
    [wsUrl('/loja'), 1],
    [apiUrl('/loja'), 0],
  ])('with status 409 from %s asks for a new version %i times', async (url, vezes) => {
    expect(falhar(url, 409, null)).toEqual(['Existem dados conflitantes com esse registro.']);
    // The interceptor loads this module without anybody waiting for it. Without these waits, the
    // case that expects no dialog could pass before a dialog had time to open.
    await import('@app/core/native/atualizacao-obrigatoria.service');
    await TestBed.inject(ApplicationRef).whenStable();
    await espero(() => {
      const dialogos = [...document.querySelectorAll('qor-dialog')];
      expect(dialogos.filter(({ textContent }) => textContent.includes('Nova versão do App'))).toHaveLength(vezes);
    });
  });

  it.each([0, 400, 500])('with status %i shows no message once its customer has logged out', (status) => {
    // Must come before `pedir`: the interceptor notes the customer at the moment of sending, and
    // compares later.
    localStorage.setItem('cliente-token', 'da Ana');
    const { responder, recebido } = pedir(apiUrl('/loja'));
    // From here on the noted token differs from the current one. One answer then suffices even for
    // status 0, as no retry follows, and the sender gets a substitute with status 0 that is
    // already marked `jaAvisada`. After status 500, `falha.status` is thus 0, and `mostrar` stays
    // silent.
    TestBed.inject(ClienteTokenService).clearToken();
    responder(status);
    const falha = recebido.mock.lastCall?.[0] ?? expect.fail('no failure');
    TestBed.inject(RecusaService).mostrar(falha);
    expect([falha.status, avisos()]).toEqual([0, []]);
  });

  it('is repeated for a visitor who logs in meanwhile', () => {
    const { responder, resposta } = pedir(apiUrl('/loja'));
    onTestFinished(() => localStorage.clear());
    // The token changes here too, but the request began without a customer, so the interceptor
    // doesn't take this for a logout and the retry goes ahead.
    TestBed.inject(ClienteTokenService).setToken('da Ana');
    responder(0);
    responder(200);
    expect(resposta).toHaveBeenCalledOnce();
  });
});
