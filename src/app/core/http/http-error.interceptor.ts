import { HttpErrorResponse, type HttpInterceptorFn, type HttpRequest, HttpResponse } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, defer, map, throwError } from 'rxjs';
import { MAIS_VEZES, MAY_REFUSE_WITH_200, SEM_AVISO } from '@app/core/api/contexto-do-pedido';
import { insistir } from '@app/core/api/insistir';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { levaSenha } from '@app/core/http/leva-senha';
import { RecusaService } from '@app/core/http/recusa.service';
import { temDialogo } from '@app/core/http/tem-dialogo';
import { type ApiError, type ApiErrorBody, type ApiResponse } from '@app/core/models/api';

/**
 * Tells the customer of a failure that nobody else can know more about, and says in it that this is done. A refusal is
 * a failure, whatever its status.
 */
export const httpErrorInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const clienteTokenService = inject(ClienteTokenService);
  const cliente = clienteTokenService.getToken();
  const saiu = () => Boolean(cliente) && cliente !== clienteTokenService.getToken();
  // Each time anew: a change that was sent keeps its answer.
  return defer(() => next(request)).pipe(
    map((event) => {
      if (!(event instanceof HttpResponse && request.context.get(MAY_REFUSE_WITH_200) && isRefusal(event.body))) {
        return event;
      }
      const { headers, status, statusText } = event;
      const error = withText(event.body as ApiErrorBody);
      throw new HttpErrorResponse({ error, headers, status, statusText, url: request.urlWithParams });
    }),
    insistir(request.context.get(MAIS_VEZES), saiu),
    catchError((error: HttpErrorResponse) => {
      // Whoever sends the same request again does so by itself: one try at a time, and nothing more is told.
      request.context.set(MAIS_VEZES, 0);
      // Whoever asked has logged out since: the next customer isn't told, and nothing more is asked because of it.
      if (saiu()) return throwError(() => dita(new HttpErrorResponse({ status: 401, url: request.urlWithParams })));
      // The web services refuse an app that is too old. `authInterceptor` knows them by their host too.
      if (error.status === 409 && error.url?.startsWith('https://ws.')) {
        import('@app/core/native/atualizacao-obrigatoria.service')
          .then((codigo) => injector.get(codigo.AtualizacaoObrigatoriaService).exibirDialog())
          .catch(console.error);
      }
      if (request.context.get(SEM_AVISO) || isDeQuemPediu(request, error)) return throwError(() => error);
      const isSenha = error.status === 401 && levaSenha(request) && !mensagemDoServidor(error);
      injector.get(RecusaService).mostrar(error, isSenha ? 'Senha incorreta.' : undefined);
      request.context.set(SEM_AVISO, true);
      return throwError(() => dita(error));
    }),
  );
};

const dita = (error: HttpErrorResponse): ApiError => Object.assign(error, { dita: true });

/**
 * A change without a sure answer may have been carried out. And a refused request without a `message` may be a form's,
 * which knows better how to show what is wrong.
 */
const isDeQuemPediu = ({ method }: HttpRequest<unknown>, falha: ApiError): boolean =>
  (method !== 'GET' && isIncerta(falha)) ||
  temDialogo(falha) ||
  (falha.status === 400 && typeof falha.error !== 'string' && !falha.error?.message);

const isRefusal = (reply: unknown): boolean => {
  const { success, error } = (reply ?? {}) as Partial<ApiResponse>;
  return success === false || Boolean(error);
};

/** Some refusals have their text only where the web services have it. */
const withText = (reply: ApiErrorBody): ApiErrorBody =>
  reply.message && !mensagemDoServidor({ error: reply }) ? { ...reply, error: reply.message } : reply;
