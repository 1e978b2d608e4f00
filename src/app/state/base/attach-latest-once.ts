import { combineLatest, map, mergeMap, type ObservableInputTuple, type OperatorFunction, take } from 'rxjs';

/**
 * Waits, for each value, until every given stream has one, and hands them on together. No value waits for an
 * earlier one or replaces it.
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
