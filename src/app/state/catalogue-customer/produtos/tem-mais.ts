import { type Paginator } from '@app/core/models/api';

/** Whether the store has further pages of a list; false before the first one. */
export const temMais = (pagina: Pick<Paginator, 'page' | 'total_pages'> | undefined): boolean =>
  pagina !== undefined && pagina.page < pagina.total_pages;
