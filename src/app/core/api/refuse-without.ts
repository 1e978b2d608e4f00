import { mergeMap, type MonoTypeOperatorFunction, of, throwError } from 'rxjs';
import { type ApiError } from '@app/core/models/api';

/** Fails if the reply lacks a value that the caller needs, such as a token. `asked` picks this value from the reply. */
export const refuseWithout = <Reply>(asked: (reply: Reply) => unknown): MonoTypeOperatorFunction<Reply> =>
  mergeMap((reply) => (asked(reply) ? of(reply) : throwError((): ApiError => ({ status: 200, error: reply }))));
