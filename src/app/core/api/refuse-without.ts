import { mergeMap, type MonoTypeOperatorFunction, of, throwError } from 'rxjs';
import { type ApiError } from '@app/core/models/api';

/** A reply that lacks what was asked for fails like a refusal, so that nobody stores an empty token, customer or centre. */
export const refuseWithout = <Reply>(asked: (reply: Reply) => unknown): MonoTypeOperatorFunction<Reply> =>
  mergeMap((reply) => (asked(reply) ? of(reply) : throwError((): ApiError => ({ status: 200, error: reply }))));
