import { inject } from '@angular/core';
import { type CanActivateChildFn, RedirectCommand, Router } from '@angular/router';

/**
 * Hides the key of a password link: the page gets it, also after a reload, but the browser shows the address without it.
 * With the key anybody could set a new password, and foreign scripts (analytics) read the browser's address.
 */
export const chaveForaDoEndereco: CanActivateChildFn = ({ params }, { url }) => {
  const router = inject(Router);
  return !params['chave'] || router.currentNavigation()?.extras.browserUrl
    ? true
    : new RedirectCommand(router.parseUrl(url), { browserUrl: '/clientes/redefinirSenha' });
};
