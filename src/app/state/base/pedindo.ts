import { defer, EMPTY, merge, type MonoTypeOperatorFunction } from 'rxjs';

/** Calls `pedir` after subscribing to the answers: the first one may come at once, and would be missed otherwise. */
export const pedindo =
  <Value>(pedir: () => void): MonoTypeOperatorFunction<Value> =>
  (respostas$) =>
    merge(
      respostas$,
      defer(() => {
        pedir();
        return EMPTY;
      }),
    );
