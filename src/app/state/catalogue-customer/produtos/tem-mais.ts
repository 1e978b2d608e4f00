import { type Paginator } from '@app/core/models/api';

/** Whether the store has more pages of a list. False until the first page has arrived. */
export const temMais = (pagina: Pick<Paginator, 'page' | 'total_pages'> | undefined): boolean =>
  pagina !== undefined && pagina.page < pagina.total_pages;
