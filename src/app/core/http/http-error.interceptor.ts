import { HttpErrorResponse, type HttpInterceptorFn, type HttpRequest, HttpResponse } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, defer, identity, map, throwError } from 'rxjs';
import { DE_NOVO, isLeitura, MAY_REFUSE_WITH_200, opcoesDe } from '@app/core/api/contexto-do-pedido';
import { insistir } from '@app/core/api/insistir';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { levaSenha } from '@app/core/http/leva-senha';
import { RecusaService } from '@app/core/http/recusa.service';
import { temDialogo } from '@app/core/http/tem-dialogo';
import { type ApiError, type ApiErrorBody, type ApiResponse } from '@app/core/models/api';

/**
 * Retries a request for some 3 s if the request only reads data. After the last failure, shows a message, unless the
 * caller tells the customer (`isDeQuemPediu`). Also treats refusals with status 200 as failures.
 */
export const httpErrorInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const clienteTokenService = inject(ClienteTokenService);
  const cliente = clienteTokenService.getToken();
  const saiu = () => Boolean(cliente) && cliente !== clienteTokenService.getToken();
  const isDeNovo = request.context.get(DE_NOVO);
  // `defer` sends the request again for each retry. Without `defer`, each retry of a POST would only get the first
  // failure again, because the interceptor `writesGoOn` keeps the answer.
  return defer(() => next(request)).pipe(
    map((event) => {
      if (!(event instanceof HttpResponse && request.context.get(MAY_REFUSE_WITH_200) && isRefusal(event.body))) {
        return event;
      }
      const { headers, status, statusText } = event;
      const error = withText(event.body as ApiErrorBody);
      throw new HttpErrorResponse({ error, headers, status, statusText, url: request.urlWithParams });
    }),
    // Don't retry later than 10 s after the first try: the customer has waited long enough, and should get a message.
    isLeitura(request) && !isDeNovo ? insistir(3, saiu, 10_000) : identity,
    catchError((error: HttpErrorResponse) => {
      request.context.set(DE_NOVO, true);
      // If the customer has logged out since the request was sent, show no message: the next customer might read it.
      if (saiu()) return throwError(() => jaAvisada(new HttpErrorResponse({ status: 0, url: request.urlWithParams })));
      // Status 409 of the web services means that this version of the app is too old.
      if (error.status === 409 && error.url?.startsWith('https://ws.')) {
        import('@app/core/native/atualizacao-obrigatoria.service')
          .then((codigo) => injector.get(codigo.AtualizacaoObrigatoriaService).exibirDialog())
          .catch(console.error);
      }
      const isCalada = isDeNovo || opcoesDe(request).calada;
      if (isCalada || isDeQuemPediu(request, error)) return throwError(() => error);
      const isSenha = error.status === 401 && levaSenha(request) && !mensagemDoServidor(error);
      injector.get(RecusaService).mostrar(error, isSenha ? 'Senha incorreta.' : undefined);
      return throwError(() => jaAvisada(error));
    }),
  );
};

const jaAvisada = (error: HttpErrorResponse): ApiError => Object.assign(error, { jaAvisada: true });

/**
 * True if the caller, not this interceptor, tells the customer of the failure. That is so if a change may have been
 * carried out, or if a dialog explains the refusal. It is also so after status 400 without a `message`, because a form
 * shows its own errors.
 */
const isDeQuemPediu = ({ method }: HttpRequest<unknown>, falha: ApiError): boolean =>
  (method !== 'GET' && isIncerta(falha)) ||
  temDialogo(falha) ||
  (falha.status === 400 && typeof falha.error !== 'string' && !falha.error?.message);

const isRefusal = (reply: unknown): boolean => {
  const { success, error } = (reply ?? {}) as Partial<ApiResponse>;
  return success === false || Boolean(error);
};

/**
 * Copies the text of a refusal from `message` to `error`, where `mensagemDoServidor` finds it. Only some refusals of
 * the store API have their text in `message`.
 */
const withText = (reply: ApiErrorBody): ApiErrorBody =>
  reply.message && !mensagemDoServidor({ error: reply }) ? { ...reply, error: reply.message } : reply;
