import { inject } from '@angular/core';
import { type CanActivateChildFn, RedirectCommand, Router } from '@angular/router';

/**
 * For a link that resets a password: removes its key from the URL that the browser shows. Foreign scripts (analytics)
 * read that URL, and with the key anybody could set a new password. The page still gets the key, also after a reload.
 */
export const chaveForaDoEndereco: CanActivateChildFn = ({ params }, { url }) => {
  const router = inject(Router);
  return !params['chave'] || router.currentNavigation()?.extras.browserUrl
    ? true
    : new RedirectCommand(router.parseUrl(url), { browserUrl: '/clientes/redefinirSenha' });
};
