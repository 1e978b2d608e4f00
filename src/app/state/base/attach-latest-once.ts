import { combineLatest, map, mergeMap, type ObservableInputTuple, type OperatorFunction, take } from 'rxjs';

/**
 * Adds the current values of the given streams. Waits until each of them has one, unlike `withLatestFrom`, which would drop
 * the action: a page asks for its data before the store is known.
 */
export const attachLatestOnce = <Value, Attached extends readonly unknown[]>(
  ...streams: [...ObservableInputTuple<Attached>]
): OperatorFunction<Value, [Value, ...Attached]> =>
  mergeMap((value) =>
    combineLatest(streams).pipe(
      take(1),
      map((attached): [Value, ...Attached] => [value, ...attached]),
    ),
  );
