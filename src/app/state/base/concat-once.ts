import { concatMap, defer, filter, finalize, type Observable, type OperatorFunction, tap } from 'rxjs';

/** One after another, in order. What is on its way or waits already counts once: a second press changes nothing. */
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
