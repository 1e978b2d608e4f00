import { combineLatest, map, type ObservableInputTuple, type OperatorFunction, switchMap } from 'rxjs';

/**
 * Adds the latest values of the given streams to an action. Whenever one of these values changes, emits the action
 * again with the new values. Used for requests that must be repeated when the customer chooses another `cd`.
 */
export const attachLatest = <Value, Attached extends readonly unknown[]>(
  ...streams: [...ObservableInputTuple<Attached>]
): OperatorFunction<Value, [Value, ...Attached]> =>
  switchMap((value) => combineLatest(streams).pipe(map((attached): [Value, ...Attached] => [value, ...attached])));
