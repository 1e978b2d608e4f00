/*
 * Loads the injected frames of the selected shop and completes their icon addresses before they
 * reach the store. Readers of the state therefore never have to know about the bucket or about the
 * server's way of marking a missing icon.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { IframesApiService } from '@app/core/api/clients/iframes-api.service';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { InjecaoIframeActions } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.actions';

/**
 * Provided and started by `EffectsModule.forFeature` in the state module.
 */
@Injectable()
export class InjecaoIframeEffects {
  private readonly actions$ = inject(Actions);
  private readonly iframesApiService = inject(IframesApiService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly cdFacade = inject(CdFacade);

  /**
   * After one `getIframes`, a change of `cd` sends the request again for the same `dispositivo`.
   * `switchMap` drops the answer that is still due for the old `cd`.
   */
  getIframes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InjecaoIframeActions.getIframes),
      attachLatest(this.cdFacade.filialECdSelecionado$, this.bucketsFacade.bucketS3$),
      switchMap(([{ dispositivo }, [filial, cd], bucketS3]) =>
        this.iframesApiService.getAll(filial.id, cd.id, dispositivo).pipe(
          mapLeitura({
            next: ({ data }) =>
              InjecaoIframeActions.getIframesSuccess({ iframes: data.map((iframe) => comIcone(iframe, bucketS3)) }),
            error: (error) => InjecaoIframeActions.getIframesFailure({ error }),
          }),
        ),
      ),
    ),
  );
}

/** The store sends "0" for a frame without an icon. */
const comIcone = (iframe: InjecaoIframe, bucketS3: string | undefined): InjecaoIframe => {
  const { icone_botao: icone } = iframe;
  // Icon "gas.svg" becomes the bucket's address followed by "/files/injecao_iframes/gas.svg"; "0",
  // null and an empty text all become an empty text. The spread makes a copy, so the server's
  // answer isn't changed.
  return { ...iframe, icone_botao: icone && icone !== '0' ? `${bucketS3}/files/injecao_iframes/${icone}` : '' };
};
