import { type Router } from '@angular/router';

/**
 * True until the first page is open. "/sem-conexao" doesn't count: it is shown while the requested page can't be
 * loaded.
 */
export const semPagina = ({ url }: Router): boolean => url === '/' || url.startsWith('/sem-conexao');
