import { defer, EMPTY, merge, type MonoTypeOperatorFunction } from 'rxjs';

/**
 * Subscribes to the answers first, and then calls `pedir` to send the request. In the other order, an immediate answer
 * would be missed.
 */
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
