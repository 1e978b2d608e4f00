import { type ApiResponse } from '@app/core/models/api';

export const comLista = <Item>(reply: ApiResponse<Item[] | null>): ApiResponse<Item[]> => ({
  ...reply,
  data: reply.data ?? [],
});
