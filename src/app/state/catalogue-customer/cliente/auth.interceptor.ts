import { type HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject, Injector } from '@angular/core';
import { catchError, EMPTY, filter, ignoreElements, type Observable, switchMap, throwIfEmpty } from 'rxjs';
import { opcoesDe } from '@app/core/api/contexto-do-pedido';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { RecusaDeAcessoService } from '@app/state/catalogue-customer/cliente/recusa-de-acesso.service';

/** Matches the URLs of the web services, whose hosts begin with "ws". Requests to them have no session id. */
const webServices = /^https?:\/\/ws/;

/**
 * Matches the URLs of logins and sign-ups. These requests are sent without the stored token, because it may belong to
 * another customer.
 */
const sentAsVisitor = /\/loja\/(logar|clientes\/(add|validar|recuperar-senha)|(solicitar|validar)_pin_para_login)$/;

/**
 * Adds the customer's token to each request or, for a visitor, the store's own token. If the store answers a customer's
 * request with 401, the customer is usually logged out.
 */
export const authInterceptor: HttpInterceptorFn = (request, next) => {
  const injector = inject(Injector);
  const isLogin = sentAsVisitor.test(request.url);
  const isVisitante = opcoesDe(request).comoVisitante || isLogin;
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
  /**
   * Emits the new token if the present one has expired. Sends a harmless request to find out: the login may have been
   * refused for a wrong password or SMS code, and repeating it too often may lock the customer's account.
   */
  const seExpirou = (novo$: Observable<string>) => {
    const url = request.url.replace(sentAsVisitor, '/loja/clientes/pin_ativo');
    return next(identified.clone({ method: 'GET', url, body: null })).pipe(
      ignoreElements(),
      catchError(({ status }: HttpErrorResponse) => (status === 401 ? novo$ : EMPTY)),
      catchError(() => EMPTY),
    );
  };

  if (!clienteToken) {
    return next(identified).pipe(
      catchError((error: HttpErrorResponse) => {
        const isTokenRequest = request.url.endsWith('/auth/loja/login');
        if (error.status !== 401 || isTokenRequest) throw error;
        // The store's own token may have expired: get a new token, because visitors can do nothing without a valid one.
        const novo$ = lojaTokenService.renovar(lojaToken);
        return (isLogin ? seExpirou(novo$) : novo$).pipe(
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
      return injector.get(RecusaDeAcessoService).tratar(request, clienteToken, error);
    }),
  );
};
