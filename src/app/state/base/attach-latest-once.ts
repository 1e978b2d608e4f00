import { combineLatest, map, mergeMap, type ObservableInputTuple, type OperatorFunction, take } from 'rxjs';

/**
 * Adds the current values of the given streams to each action. Waits for a stream without a value, because a page may
 * ask for its data before `filial` and `cd` have loaded. `withLatestFrom` would drop the action.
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
