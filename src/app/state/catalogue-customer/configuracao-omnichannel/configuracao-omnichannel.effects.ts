/*
 * Loads the sections of the omnichannel home page for the selected `filial` and `cd`, and makes
 * them ready for display. A load action waits for that selection, then for the API answer, and
 * then for the address of the S3 bucket. `comEnderecos` completes the image addresses and links
 * before the success action carries them to the reducer.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { OmnichannelApiService } from '@app/core/api/clients/omnichannel-api.service';
import { type ApiError } from '@app/core/models/api';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ConfiguracaoOmnichannelActions } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.actions';
import { prepareLink } from '@app/state/catalogue-customer/configuracao-omnichannel/prepare-link';

@Injectable()
export class ConfiguracaoOmnichannelEffects {
  private readonly actions$ = inject(Actions);
  private readonly omnichannelApiService = inject(OmnichannelApiService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly cdFacade = inject(CdFacade);

  /**
   * `switchMap` drops a request still under way when a new load action comes, so an older answer
   * can't overwrite a newer one.
   */
  init$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannel),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.omnichannelApiService.getConfiguracoesPorFilialIdECdId(filial.id, cd.id).pipe(
          attachLatestOnce(this.bucketsFacade.bucketS3$),
          mapLeitura({
            next: ([{ data }, bucketS3]) =>
              ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannelSuccess({
                configuracaoOmnichannel: data.map((configuracao) => comEnderecos(configuracao, bucketS3)),
              }),
            // The error is handled inside the inner stream, so a failed request doesn't end the
            // effect, and later load actions still work.
            error: (error: ApiError) => ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannelFailure({ error }),
          }),
        ),
      ),
    ),
  );
}

/**
 * Copies the section instead of changing the answer. An empty `icone` stays empty, since a prefix
 * alone would point to no image: `moeda.svg` becomes `<s3>/files/homes_omni_elementos/moeda.svg`,
 * but `''` stays `''`.
 */
const comEnderecos = (configuracao: ConfiguracaoOmnichannel, s3 = ''): ConfiguracaoOmnichannel => ({
  ...configuracao,
  banners: configuracao.banners.map((banner) => ({
    ...banner,
    src: `${s3}/files/banners_homes_omni_imagens/${banner.src}`,
  })),
  icone: configuracao.icone ? `${s3}/files/homes_omni_elementos/${configuracao.icone}` : '',
  link: prepareLink(configuracao.link),
});
