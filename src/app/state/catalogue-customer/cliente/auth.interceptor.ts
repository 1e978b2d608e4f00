import { type HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, filter, switchMap, throwIfEmpty } from 'rxjs';
import { COMO_VISITANTE } from '@app/core/api/contexto-do-pedido';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { RecusaDeAcessoService } from '@app/state/catalogue-customer/cliente/recusa-de-acesso.service';

/** The web services under their own host know no session. `httpErrorInterceptor` knows them by it too. */
const webServices = /^https?:\/\/ws/;

/** Whoever sends one of these says in it who they are. It need not be the customer whom the device still holds. */
const waysIn = /\/loja\/(logar|clientes\/(add|validar|recuperar-senha)|(solicitar|validar)_pin_para_login)$/;

/** Says who asks; a refusal ends the customer's login. */
export const authInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const isVisitante = request.context.get(COMO_VISITANTE) || waysIn.test(request.url);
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
        // The store may have replaced its token since it was stored: with the old one no start would find the shop.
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
