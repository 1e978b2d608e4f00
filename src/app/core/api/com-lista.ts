import { type ApiResponse } from '@app/core/models/api';

/** A reply without its list has an empty one: what a page looks through must be there. */
export const comLista = <Item>(reply: ApiResponse<Item[] | null>): ApiResponse<Item[]> => ({
  ...reply,
  data: reply.data ?? [],
});
