import { HttpErrorResponse, type HttpInterceptorFn, type HttpRequest, HttpResponse } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, defer, identity, map, throwError } from 'rxjs';
import { DE_NOVO, isLeitura, MAY_REFUSE_WITH_200, SEM_AVISO } from '@app/core/api/contexto-do-pedido';
import { insistir } from '@app/core/api/insistir';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { levaSenha } from '@app/core/http/leva-senha';
import { RecusaService } from '@app/core/http/recusa.service';
import { temDialogo } from '@app/core/http/tem-dialogo';
import { type ApiError, type ApiErrorBody, type ApiResponse } from '@app/core/models/api';

/**
 * Repeats a reading for some 3 s, then tells the customer of the failure: always for a reading, and for a change where the
 * caller can't know more about it. A refusal is a failure, whatever its status.
 */
export const httpErrorInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const clienteTokenService = inject(ClienteTokenService);
  const cliente = clienteTokenService.getToken();
  const saiu = () => Boolean(cliente) && cliente !== clienteTokenService.getToken();
  const isDeNovo = request.context.get(DE_NOVO);
  // `defer`, because `writesGoOn` keeps the answer of a change: subscribing again would not send it again.
  return defer(() => next(request)).pipe(
    map((event) => {
      if (!(event instanceof HttpResponse && request.context.get(MAY_REFUSE_WITH_200) && isRefusal(event.body))) {
        return event;
      }
      const { headers, status, statusText } = event;
      const error = withText(event.body as ApiErrorBody);
      throw new HttpErrorResponse({ error, headers, status, statusText, url: request.urlWithParams });
    }),
    // Not longer than 10 s: on a network that swallows answers each try takes 15 s.
    isLeitura(request) && !isDeNovo ? insistir(3, saiu, 10_000) : identity,
    catchError((error: HttpErrorResponse) => {
      request.context.set(DE_NOVO, true);
      // The customer who asked has logged out: the next one must not hear of it.
      if (saiu()) return throwError(() => jaAvisada(new HttpErrorResponse({ status: 0, url: request.urlWithParams })));
      // The web services refuse an app that is too old with a 409.
      if (error.status === 409 && error.url?.startsWith('https://ws.')) {
        import('@app/core/native/atualizacao-obrigatoria.service')
          .then((codigo) => injector.get(codigo.AtualizacaoObrigatoriaService).exibirDialog())
          .catch(console.error);
      }
      const isCalada = isDeNovo || request.context.get(SEM_AVISO);
      if (isCalada || isDeQuemPediu(request, error)) return throwError(() => error);
      const isSenha = error.status === 401 && levaSenha(request) && !mensagemDoServidor(error);
      injector.get(RecusaService).mostrar(error, isSenha ? 'Senha incorreta.' : undefined);
      return throwError(() => jaAvisada(error));
    }),
  );
};

const jaAvisada = (error: HttpErrorResponse): ApiError => Object.assign(error, { jaAvisada: true });

/**
 * Whether the caller tells the customer: a change without a sure answer may have been carried out, and a form shows best
 * what was wrong with it (a 400 without a `message`).
 */
const isDeQuemPediu = ({ method }: HttpRequest<unknown>, falha: ApiError): boolean =>
  (method !== 'GET' && isIncerta(falha)) ||
  temDialogo(falha) ||
  (falha.status === 400 && typeof falha.error !== 'string' && !falha.error?.message);

const isRefusal = (reply: unknown): boolean => {
  const { success, error } = (reply ?? {}) as Partial<ApiResponse>;
  return success === false || Boolean(error);
};

/** Some refusals of the store API have their text in `message`, as the web services do: moves it to `error`. */
const withText = (reply: ApiErrorBody): ApiErrorBody =>
  reply.message && !mensagemDoServidor({ error: reply }) ? { ...reply, error: reply.message } : reply;
