import { defer, filter, merge, type Observable, of, switchMap, take, throwError } from 'rxjs';
import { type ApiError } from '@app/core/models/api';

/**
 * Waits for data: emits true once `conhecido$` is true. If the data hasn't been read yet, calls `pedir` to request it.
 * Fails if this request fails, so that callers don't mistake unread data for missing data.
 */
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
