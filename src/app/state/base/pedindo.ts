import { defer, EMPTY, merge, type MonoTypeOperatorFunction } from 'rxjs';

/** Asks for the answers once they are listened to: the first may come at once. */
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
