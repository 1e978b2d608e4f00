import { type HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { tap } from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { AtualizacaoObrigatoriaService } from '@app/core/native/atualizacao-obrigatoria.service';
import { MessageService } from '@app/core/overlays/message.service';

const TEXTS: Record<number, string> = {
  0: 'Erro de conexão à Internet. Favor tentar novamente.',
  400: 'A requisição não pode ser concluida.',
  401: 'Você deve estar logado para acessar.',
  403: 'Não permitido.',
  404: 'Não encontrado.',
  409: 'Existem dados conflitantes com esse registro.',
  422: 'Dados inválidos.',
  500: 'Erro interno do servidor.',
};

/** Every failure tells the customer about itself; whoever asked gets it too. */
export const httpErrorInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  return next(request).pipe(
    tap({
      error: (error: HttpErrorResponse) => {
        // The web services refuse an app that is too old.
        if (error.status === 409 && error.url?.startsWith('https://ws.')) {
          injector.get(AtualizacaoObrigatoriaService).exibirDialog();
        }
        if (isForCustomers(error)) injector.get(MessageService).openErrorMessage(textOf(error), 2);
      },
    }),
  );
};

/** A refused request without a message is the business of the page that made it. */
const isForCustomers = ({ status, error }: HttpErrorResponse): boolean =>
  status !== 400 || typeof error === 'string' || Boolean(error?.message);

const textOf = (failure: HttpErrorResponse): string =>
  (failure.status !== 500 && mensagemDoServidor(failure)) || TEXTS[failure.status] || 'Erro desconhecido.';
