import { combineLatest, map, mergeMap, type ObservableInputTuple, type OperatorFunction, take } from 'rxjs';

/**
 * Adds the current values of the given streams to each action. If a stream has no value yet, the action waits for it,
 * because a page may ask for its data before `filial` and `cd` have loaded. `withLatestFrom` would drop the action
 * instead.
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
