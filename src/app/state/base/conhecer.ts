import { defer, filter, merge, type Observable, of, switchMap, take, throwError } from 'rxjs';
import { type ApiError } from '@app/core/models/api';

/** Waits until something is known, and fails as its reading does. It is asked for, in case nobody else does. */
export const conhecer = (
  conhecido$: Observable<boolean>,
  pedir: () => void,
  falhas$: Observable<{ error: ApiError }>,
): Observable<boolean> => {
  const pedido$ = defer(() => {
    pedir();
    return merge(
      conhecido$.pipe(filter(Boolean)),
      falhas$.pipe(switchMap(({ error }) => throwError((): ApiError => error))),
    );
  });
  return conhecido$.pipe(
    take(1),
    switchMap((conhecido) => (conhecido ? of(true) : pedido$)),
    take(1),
  );
};
