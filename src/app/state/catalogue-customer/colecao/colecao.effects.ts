/*
 * Answers the requests for collections. Each request is combined with the picture bucket, and the
 * list also with the selected branch and `cd`; then the API is called, and the result goes back to
 * the store as a success or failure action. The products of a collection pass through
 * `BucketsService` before they reach the state. A failure that concerns the page still open ends
 * in a dialog and a step back.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { filter, switchMap, tap } from 'rxjs';
import { ColecaoApiService } from '@app/core/api/clients/colecao-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type Colecao } from '@app/core/models/colecao';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { ColecaoActions } from '@app/state/catalogue-customer/colecao/colecao.actions';

@Injectable()
export class ColecaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly colecaoApiService = inject(ColecaoApiService);
  private readonly bucketsService = inject(BucketsService);
  private readonly cdFacade = inject(CdFacade);
  private readonly dialogService = inject(DialogService);
  /**
   * Leaves out `undefined`, so that `comImagens` gets the real string that it requires.
   */
  private readonly bucketProduto$ = inject(BucketsFacade).bucketProduto$.pipe(filter((bucket) => bucket !== undefined));

  /**
   * `switchMap` drops a request that is still running when a newer one starts, so an older answer,
   * perhaps for another branch, can't overwrite the newer list.
   */
  getColecoes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ColecaoActions.getColecoes),
      attachLatest(this.cdFacade.filialECdSelecionado$, this.bucketProduto$),
      switchMap(([, [filial, cd], bucket]) =>
        this.colecaoApiService.getColecoes(filial.id, cd.id).pipe(
          mapLeitura({
            next: ({ data }) =>
              ColecaoActions.getColecoesSuccess({ colecoes: data.map((colecao) => this.comImagens(colecao, bucket)) }),
            error: (error: ApiError) => ColecaoActions.getColecoesFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getColecao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ColecaoActions.getColecao),
      attachLatest(this.bucketProduto$),
      switchMap(([{ colecaoId }, bucket]) =>
        this.colecaoApiService.getColecao(colecaoId).pipe(
          mapLeitura({
            next: ({ data }) => ColecaoActions.getColecaoSuccess({ colecao: this.comImagens(data, bucket) }),
            error: (error: ApiError) => ColecaoActions.getColecoesFailure({ error, colecaoId }),
          }),
        ),
      ),
    ),
  );

  /**
   * Handles the failures of both requests. One that `isIncerta` accepts shows no dialog here and
   * leaves the page open.
   */
  colecaoIndisponivel$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ColecaoActions.getColecoesFailure),
        filter(({ error, colecaoId }) => !isIncerta(error) && this.isAberta(colecaoId)),
        tap(() => {
          this.dialogService
            .perguntar({
              title: 'Coleção Indisponível',
              subTitle: 'Infelizmente esta coleção não está disponível no momento.',
            })
            .subscribe();
          // Runs right after the dialog is requested, without waiting for the customer's answer.
          this.goBackService.goBack();
        }),
      ),
    { dispatch: false },
  );

  /**
   * Returns true if the current page shows this collection or, without an id, the list of all collections. Otherwise
   * the customer has gone on to another page, which `goBack` must not close.
   */
  private isAberta(colecaoId: number | undefined): boolean {
    // `/colecoes/12?x=1` is split into an empty string, `colecoes`, `12` and `x=1`. The first part
    // is skipped; it is empty because the URL starts with a slash. For `/colecoes`, `id` is
    // undefined.
    const [, pagina, id] = this.router.url.split(/[/?]/);
    // `Number('12')` matches the id 12. On the list page `Number(undefined)` is NaN, which matches
    // no real id, so the failure of a single collection doesn't close the list.
    return pagina === 'colecoes' && (colecaoId === undefined ? !id : Object.is(Number(id), colecaoId));
  }

  private comImagens(colecao: Colecao, bucket: string): Colecao {
    return {
      ...colecao,
      produtos: colecao.produtos.map((produto) => this.bucketsService.addBucketProduto(produto, bucket)),
    };
  }
}
