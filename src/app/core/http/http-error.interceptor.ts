import { HttpErrorResponse, type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, map, tap, throwError } from 'rxjs';
import { MAY_REFUSE_WITH_200 } from '@app/core/api/api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta, SEM_AVISO, SERA_CONFERIDA } from '@app/core/api/resposta-incerta';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { levaSenha } from '@app/core/http/leva-senha';
import { isDitaPelaCamada } from '@app/core/http/recusa.service';
import { type ApiErrorBody, type ApiResponse } from '@app/core/models/api';
import { AtualizacaoObrigatoriaService } from '@app/core/native/atualizacao-obrigatoria.service';
import { MessageService } from '@app/core/overlays/message.service';

/** Every failure tells the customer about itself; whoever asked gets it too. A refusal is one, whatever its status. */
export const httpErrorInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const clienteTokenService = inject(ClienteTokenService);
  const cliente = clienteTokenService.getToken();
  const saiu = () => Boolean(cliente) && cliente !== clienteTokenService.getToken();
  return next(request).pipe(
    map((event) => {
      if (!(event instanceof HttpResponse && request.context.get(MAY_REFUSE_WITH_200) && isRefusal(event.body))) {
        return event;
      }
      const { headers, status, statusText } = event;
      const error = withText(event.body as ApiErrorBody);
      throw new HttpErrorResponse({ error, headers, status, statusText, url: request.urlWithParams });
    }),
    // Whoever asked has logged out since: the next customer isn't told, and nothing more is asked because of it.
    catchError((error: HttpErrorResponse) =>
      throwError(() => (saiu() ? new HttpErrorResponse({ status: 401, url: request.urlWithParams }) : error)),
    ),
    tap({
      error: (error: HttpErrorResponse) => {
        if (saiu()) return;
        // The web services refuse an app that is too old.
        if (error.status === 409 && error.url?.startsWith('https://ws.')) {
          injector.get(AtualizacaoObrigatoriaService).exibirDialog();
        }
        const semAviso = request.context.get(SEM_AVISO) || (request.context.get(SERA_CONFERIDA) && isIncerta(error));
        if (isDitaPelaCamada(error) && !semAviso) {
          const isSenha = error.status === 401 && levaSenha(request) && !mensagemDoServidor(error);
          injector.get(MessageService).openErrorMessage(isSenha ? 'Senha incorreta.' : textoDaFalha(error), 2);
        }
      },
    }),
  );
};

const isRefusal = (reply: unknown): boolean => {
  const { success, error } = (reply ?? {}) as Partial<ApiResponse>;
  return success === false || Boolean(error);
};

/** Some refusals have their text only where the web services have it. */
const withText = (reply: ApiErrorBody): ApiErrorBody =>
  reply.message && !mensagemDoServidor({ error: reply }) ? { ...reply, error: reply.message } : reply;
