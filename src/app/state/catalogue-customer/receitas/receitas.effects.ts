/*
 * Turns recipe actions into requests and their responses into success or failure actions, which
 * the reducer stores. Image file names are completed to full addresses here, so the state holds
 * recipes that are ready to show. Loading more reads the last page from the store, and gives way
 * when the list is requested from the start.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, filter, switchMap, take, takeUntil, tap } from 'rxjs';
import { ReceitasService } from '@app/core/api/clients/receitas.service';
import { type ApiError } from '@app/core/models/api';
import { type Receita } from '@app/core/models/receita';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';
import { ReceitasActions } from '@app/state/catalogue-customer/receitas/receitas.actions';
import { receitasSelectors } from '@app/state/catalogue-customer/receitas/receitas.selectors';

@Injectable()
export class ReceitasEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly receitasService = inject(ReceitasService);
  private readonly bucketS3$ = inject(BucketsFacade).bucketS3$;
  private readonly pagina$ = inject(Store).select(receitasSelectors.getPagina);

  /**
   * `switchMap` drops the request for the former recipe when another is asked for, so a late
   * response can't replace the newer one.
   */
  getReceita$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ReceitasActions.getReceita),
      attachLatest(this.bucketS3$),
      switchMap(([{ receitaId }, bucketS3]) =>
        this.receitasService.getReceita(receitaId).pipe(
          mapLeitura({
            next: ({ data }) => ReceitasActions.getReceitaSuccess({ receita: comImagens(data, bucketS3) }),
            error: (error: ApiError) => ReceitasActions.getReceitaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * `tap` passes the action on unchanged. Without `dispatch: false` it would be dispatched again,
   * and navigate without end.
   */
  visualizarReceita$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ReceitasActions.visualizarReceita),
        tap(({ receita }) => void this.router.navigateByUrl(`/receita/${receita.id}`)),
      ),
    { dispatch: false },
  );

  getReceitas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ReceitasActions.getReceitas),
      attachLatest(this.bucketS3$),
      switchMap(([, bucketS3]) =>
        this.receitasService.getReceitas(1).pipe(
          mapLeitura({
            next: ({ data, paginator }) =>
              ReceitasActions.getReceitasSuccess({
                receitas: data.map((receita) => comImagens(receita, bucketS3)),
                pagina: paginator,
              }),
            error: (error: ApiError) => ReceitasActions.getReceitasFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * `take(1)` is needed because a loaded page changes `pagina$`, which would otherwise request
   * page after page without scrolling. After page 1 of 3 it requests page 2; after page 3 of 3 the
   * filter stops it. `takeUntil` sits on the inner stream, so `getReceitas` ends only the current
   * load, whose recipes would otherwise be appended to the new list. On the outer stream it would
   * end the effect for good.
   */
  buscarMais$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ReceitasActions.buscarMais),
      switchMap(() =>
        combineLatest([this.pagina$, this.bucketS3$]).pipe(
          take(1),
          filter(([pagina]) => temMais(pagina)),
          switchMap(([pagina, bucketS3]) =>
            this.receitasService.getReceitas((pagina?.page ?? 0) + 1).pipe(
              mapLeitura({
                next: ({ data, paginator }) =>
                  ReceitasActions.buscarMaisSuccess({
                    receitas: data.map((receita) => comImagens(receita, bucketS3)),
                    pagina: paginator,
                  }),
                error: (error: ApiError) => ReceitasActions.getReceitasFailure({ error }),
              }),
            ),
          ),
          takeUntil(this.actions$.pipe(ofType(ReceitasActions.getReceitas))),
        ),
      ),
    ),
  );
}

const comImagens = (receita: Receita, bucketS3: string | undefined): Receita => {
  // A missing name passes through `&&` as it is, and `??` then turns undefined into null.
  // `bolo.png` becomes the bucket followed by `/files/receitas/bolo.png`.
  const completar = (arquivo: string | null | undefined) => arquivo && `${bucketS3}/files/receitas/${arquivo}`;
  return { ...receita, imagem: completar(receita.imagem) ?? null, icone: completar(receita.icone) ?? null };
};
