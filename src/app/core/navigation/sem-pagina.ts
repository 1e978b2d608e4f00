import { type Router } from '@angular/router';

/** True until a first page is shown. */
export const semPagina = ({ url }: Router): boolean => url === '/' || url.startsWith('/sem-conexao');
