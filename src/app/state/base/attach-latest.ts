import { combineLatest, map, type ObservableInputTuple, type OperatorFunction, switchMap } from 'rxjs';

/**
 * Adds the latest values of the given streams, and emits again whenever one of them changes: for a request that has to be
 * repeated when another centre is chosen.
 */
export const attachLatest = <Value, Attached extends readonly unknown[]>(
  ...streams: [...ObservableInputTuple<Attached>]
): OperatorFunction<Value, [Value, ...Attached]> =>
  switchMap((value) => combineLatest(streams).pipe(map((attached): [Value, ...Attached] => [value, ...attached])));
