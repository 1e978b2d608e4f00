import { type ApiResponse } from '@app/core/models/api';

/** Puts an empty list where a reply has none. */
export const comLista = <Item>(reply: ApiResponse<Item[] | null>): ApiResponse<Item[]> => ({
  ...reply,
  data: reply.data ?? [],
});
