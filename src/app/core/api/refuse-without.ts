import { map, mergeMap, type MonoTypeOperatorFunction, of, type OperatorFunction, pipe, throwError } from 'rxjs';
import { type ApiError, type ApiResponse } from '@app/core/models/api';

/** Fails if the reply lacks a value that the caller needs, such as a token. `asked` picks this value from the reply. */
export const refuseWithout = <Reply>(asked: (reply: Reply) => unknown): MonoTypeOperatorFunction<Reply> =>
  mergeMap((reply) => (asked(reply) ? of(reply) : throwError((): ApiError => ({ status: 200, error: reply }))));

/** Emits `data` of the reply. Fails if the reply has none. */
export const requireData = <Data>(): OperatorFunction<ApiResponse<Data>, Data> =>
  pipe(
    refuseWithout(({ data }) => data),
    map(({ data }) => data),
  );
