import {
  catchError,
  concat,
  defer,
  EMPTY,
  map,
  type Observable,
  of,
  type OperatorFunction,
  switchMap,
  take,
} from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { type ApiError } from '@app/core/models/api';

interface Leitura<Resposta, Lida, Falhou> {
  next: (resposta: Resposta) => Lida;
  error: (error: ApiError) => Falhou;
}

/**
 * Like `mapResponse`, but for data that a page shows. If the store can't be reached or has a fault (`isIncerta`),
 * reports one failure, and requests the data again whenever the network may be back (`deVolta$`). The stream ends only
 * when the store has sent the data or refused the request. Use `mapLeitura` inside `switchMap`, because `concatMap`
 * would make later requests wait. Don't create the request in a function that each retry calls anew:
 * `httpErrorInterceptor` would take it for another request, and show the message again.
 */
export const mapLeitura =
  <Resposta, Lida, Falhou>({
    next,
    error,
  }: Leitura<Resposta, Lida, Falhou>): OperatorFunction<Resposta, Lida | Falhou> =>
  (leitura$) =>
    defer(() => {
      let relatada = false;
      return leitura$.pipe(
        map(next),
        catchError((falha: ApiError, deNovo$: Observable<Lida | Falhou>) => {
          if (!isIncerta(falha)) return of(error(falha));
          const relato$ = relatada ? EMPTY : defer(() => of(error(falha)));
          relatada = true;
          return concat(
            relato$,
            deVolta$.pipe(
              take(1),
              switchMap(() => deNovo$),
            ),
          );
        }),
      );
    });
