import { mergeMap, type MonoTypeOperatorFunction, of, throwError } from 'rxjs';
import { type ApiError } from '@app/core/models/api';

/** Fails if `asked` finds nothing in the reply: a missing token, customer or store must not reach the state. */
export const refuseWithout = <Reply>(asked: (reply: Reply) => unknown): MonoTypeOperatorFunction<Reply> =>
  mergeMap((reply) => (asked(reply) ? of(reply) : throwError((): ApiError => ({ status: 200, error: reply }))));
