/*
 * Sends each request on as a copy with a bearer token, and with the session's id unless the host
 * begins with `ws`.
 */
import { type HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { SessaoService } from '@app/core/http/sessao.service';

/** The web services under their own host know no session. */
const webServices = /^https?:\/\/ws/;

export const authInterceptor: HttpInterceptorFn = (request, next) => {
  // The customer's token goes first. It is an empty text when nobody is logged in, so `||` is
  // needed here: `??` would keep it.
  const token = inject(ClienteTokenService).getToken() || inject(LojaTokenService).getToken();
  const sessaoId = inject(SessaoService).getSessaoId();
  return next(
    request.clone({
      setHeaders: {
        Authorization: `Bearer ${token}`,
        ...(!webServices.test(request.url) && { 'sessao-id': sessaoId }),
      },
    }),
  );
};
