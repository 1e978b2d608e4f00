/*
 * Answers `loadArvore` with the departments of the chosen `filial` and `cd`. The effect adds both
 * and the image bucket to the action, requests the tree, completes each department with the
 * bucket, and dispatches success or failure for the reducer.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { ClassificacaoMercadologicaApiService } from '@app/core/api/clients/classificacao-mercadologica-api.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { ClassificacaoMercadologicaActions } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.actions';

@Injectable()
export class ClassificacaoMercadologicaEffects {
  private readonly actions$ = inject(Actions);
  private readonly classificacaoApiService = inject(ClassificacaoMercadologicaApiService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly cdFacade = inject(CdFacade);

  /**
   * `switchMap` drops a request that is still open when a newer one starts, so a late reply for an
   * earlier centre can't replace the departments of the present one. The failure is handled inside
   * the inner stream, which keeps the effect alive for later loads.
   */
  loadArvore$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClassificacaoMercadologicaActions.loadArvore),
      attachLatest(this.cdFacade.filialECdSelecionado$, this.bucketsFacade.bucketCategoria$),
      switchMap(([, [filial, cd], bucketCategoria]) =>
        this.classificacaoApiService.loadArvore(filial.id, cd.id).pipe(
          mapLeitura({
            next: ({ data }) =>
              ClassificacaoMercadologicaActions.loadArvoreSuccess({
                arvore: data.map((departamento) =>
                  this.bucketsService.addBucketCategoria(departamento, bucketCategoria),
                ),
              }),
            error: (error) => ClassificacaoMercadologicaActions.loadArvoreFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
