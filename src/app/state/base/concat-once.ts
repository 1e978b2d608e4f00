import { concatMap, defer, filter, finalize, type Observable, type OperatorFunction, tap } from 'rxjs';

/**
 * Like `concatMap`, but ignores a second press: drops a value while an earlier value with the same `key` is queued or
 * being handled.
 */
export const concatOnce =
  <Value, Answer>(
    key: (value: Value) => unknown,
    project: (value: Value) => Observable<Answer>,
  ): OperatorFunction<Value, Answer> =>
  (source$) =>
    defer(() => {
      const waiting = new Set<unknown>();
      return source$.pipe(
        filter((value) => !waiting.has(key(value))),
        tap((value) => waiting.add(key(value))),
        concatMap((value) => project(value).pipe(finalize(() => waiting.delete(key(value))))),
      );
    });
