import { type Router } from '@angular/router';

/** Nothing that was asked for was ever shown. */
export const semPagina = ({ url }: Router): boolean => url === '/' || url.startsWith('/sem-conexao');
