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
 * For what a page reads, in the place of `mapResponse` and `tapResponse`: reports the failure, then reads again in silence
 * whenever there is a chance, until something comes. It ends only then: what asks anew has to replace it (`switchMap`).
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
