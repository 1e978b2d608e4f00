import { type Router } from '@angular/router';

/** True until the first page is open. Also true on "/sem-conexao", which is shown while a page can't be loaded. */
export const semPagina = ({ url }: Router): boolean => url === '/' || url.startsWith('/sem-conexao');
