import { inject } from '@angular/core';
import { type CanActivateChildFn, RedirectCommand, Router } from '@angular/router';

/**
 * Whoever has the key behind this address chooses the customer's password, and other people's scripts take addresses
 * from the browser. The page gets it, after a reload too, but the browser shows the address without it.
 */
export const chaveForaDoEndereco: CanActivateChildFn = ({ params }, { url }) => {
  const router = inject(Router);
  return !params['chave'] || router.currentNavigation()?.extras.browserUrl
    ? true
    : new RedirectCommand(router.parseUrl(url), { browserUrl: '/clientes/redefinirSenha' });
};
