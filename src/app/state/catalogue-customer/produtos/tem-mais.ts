import { type Paginator } from '@app/core/models/api';

/** Whether the list has more pages to load. False until the first page has loaded. */
export const temMais = (pagina: Pick<Paginator, 'page' | 'total_pages'> | null | undefined): boolean =>
  Boolean(pagina && pagina.page < pagina.total_pages);
