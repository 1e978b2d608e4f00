import { type ApiResponse } from '@app/core/models/api';

/** Replaces a missing list by an empty one. */
export const comLista = <Item>(reply: ApiResponse<Item[] | null>): ApiResponse<Item[]> => ({
  ...reply,
  data: reply.data ?? [],
});
