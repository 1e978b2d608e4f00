import { mergeMap, type MonoTypeOperatorFunction, of, throwError } from 'rxjs';
import { type ApiError } from '@app/core/models/api';

/** Fails if a reply lacks its content: an empty token, customer or centre must not reach the state. */
export const refuseWithout = <Reply>(asked: (reply: Reply) => unknown): MonoTypeOperatorFunction<Reply> =>
  mergeMap((reply) => (asked(reply) ? of(reply) : throwError((): ApiError => ({ status: 200, error: reply }))));
