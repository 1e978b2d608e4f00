import { type ApiResponse } from '@app/core/models/api';

/** Replaces the reply's `data` by an empty list if it is missing or null. */
export const comLista = <Item>(reply: ApiResponse<Item[] | null>): ApiResponse<Item[]> => ({
  ...reply,
  data: reply.data ?? [],
});
