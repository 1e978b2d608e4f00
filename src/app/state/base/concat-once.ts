import { concatMap, defer, filter, finalize, type Observable, type OperatorFunction, tap } from 'rxjs';

/** Like `concatMap`, but ignores a value whose `key` is still being handled or waits: a second press does nothing. */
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
