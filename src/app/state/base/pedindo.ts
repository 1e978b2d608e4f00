import { defer, EMPTY, merge, type MonoTypeOperatorFunction } from 'rxjs';

/**
 * Calls `pedir`, which sends a request, after subscribing to the answers: an answer that comes at once would be missed
 * otherwise.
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
