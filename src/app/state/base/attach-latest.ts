import { combineLatest, map, type ObservableInputTuple, type OperatorFunction, switchMap } from 'rxjs';

/**
 * Hands the latest value on with what the given streams hold, and again whenever one of them changes: the last
 * request is repeated for another centre.
 */
export const attachLatest = <Value, Attached extends readonly unknown[]>(
  ...streams: [...ObservableInputTuple<Attached>]
): OperatorFunction<Value, [Value, ...Attached]> =>
  switchMap((value) => combineLatest(streams).pipe(map((attached): [Value, ...Attached] => [value, ...attached])));
