import { type HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, filter, switchMap, throwIfEmpty } from 'rxjs';
import { COMO_VISITANTE } from '@app/core/api/contexto-do-pedido';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { RecusaDeAcessoService } from '@app/state/catalogue-customer/cliente/recusa-de-acesso.service';

/** The web services have hosts of their own, and take no session id. */
const webServices = /^https?:\/\/ws/;

/** Logins and sign-ups are sent without the stored token, which may be another customer's: the body names the customer. */
const sentAsVisitor = /\/loja\/(logar|clientes\/(add|validar|recuperar-senha)|(solicitar|validar)_pin_para_login)$/;

/** Adds the customer's token, or the store's. A 401 ends the customer's login. */
export const authInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const isVisitante = request.context.get(COMO_VISITANTE) || sentAsVisitor.test(request.url);
  const clienteToken = isVisitante ? '' : inject(ClienteTokenService).getToken();
  const lojaTokenService = inject(LojaTokenService);
  const lojaToken = lojaTokenService.getToken();
  const sessaoId = inject(SessaoService).getSessaoId();
  const identified = request.clone({
    setHeaders: {
      Authorization: `Bearer ${clienteToken || lojaToken}`,
      ...(!webServices.test(request.url) && { 'sessao-id': sessaoId }),
    },
  });
  if (!clienteToken) {
    return next(identified).pipe(
      catchError((error: HttpErrorResponse) => {
        if (error.status !== 401 || request.method !== 'GET') throw error;
        // The store's own token may have expired: get a new one, or the app couldn't start.
        return lojaTokenService.renovar(lojaToken).pipe(
          filter((novo) => novo !== lojaToken),
          switchMap((novo) => next(identified.clone({ setHeaders: { Authorization: `Bearer ${novo}` } }))),
          throwIfEmpty(() => error),
        );
      }),
    );
  }

  return next(identified).pipe(
    catchError((error: HttpErrorResponse) => {
      if (error.status !== 401) throw error;
      return injector.get(RecusaDeAcessoService).recusado(request, clienteToken, error);
    }),
  );
};
