import { inject } from '@angular/core';
import { type CanActivateChildFn, RedirectCommand, Router } from '@angular/router';

/**
 * Hides the key of a password-reset link: removes it from the URL in the browser's address bar. The analytics script
 * reports that URL, and with the key anybody could set a new password. The page still gets the key, even after a
 * reload.
 */
export const chaveForaDoEndereco: CanActivateChildFn = ({ params }, { url }) => {
  const router = inject(Router);
  return !params['chave'] || router.currentNavigation()?.extras.browserUrl
    ? true
    : new RedirectCommand(router.parseUrl(url), { browserUrl: '/clientes/redefinirSenha' });
};
