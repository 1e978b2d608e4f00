import { type ApiResponse } from '@app/core/models/api';

/**
 * Gives the reply an empty list if its list is missing. `ApiService.getLista` replaces only null, so that its callers
 * can refuse a reply without `data`.
 */
export const comLista = <Item>(reply: ApiResponse<Item[] | null>): ApiResponse<Item[]> => ({
  ...reply,
  data: reply.data ?? [],
});
