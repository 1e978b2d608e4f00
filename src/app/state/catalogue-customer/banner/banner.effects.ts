import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { catchError, combineLatest, EMPTY, filter, groupBy, map, mergeMap, type Observable, switchMap } from 'rxjs';
import { BannerApiService } from '@app/core/api/clients/banner-api.service';
import { type BannerCarousel } from '@app/core/models/banner';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BannerActions } from '@app/state/catalogue-customer/banner/banner.actions';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

@Injectable()
export class BannerEffects {
  private readonly actions$ = inject(Actions);
  private readonly bannerApiService = inject(BannerApiService);
  private readonly cdFacade = inject(CdFacade);
  private readonly bucketsFacade = inject(BucketsFacade);

  /**
   * Loads the banners for a place in the app, such as the top of the home page. A new request cancels an older request
   * for the same place: a late answer could otherwise show the banners of another department.
   */
  getBanner$ = createEffect(() =>
    combineLatest([
      this.actions$.pipe(ofType(BannerActions.loadBanner)),
      this.cdFacade.filialECdSelecionado$,
      this.bucketsFacade.bucketS3$.pipe(filter((bucket) => bucket !== undefined)),
    ]).pipe(
      groupBy(([{ stateKey }]) => stateKey),
      mergeMap((pedidos$) =>
        pedidos$.pipe(
          switchMap(([{ local, stateKey, filtro }, [filial, cd], bucket]) =>
            this.bannerApiService.getPorLocalizacao(filial.id, cd.id, local, filtro).pipe(
              map((banners) => ({ ...comEnderecos(banners, bucket), filtro })),
              mapLeitura({
                next: (banners) => BannerActions.loadBannerSuccess({ banners, stateKey }),
                error: (error) => BannerActions.loadBannerError({ error, stateKey, filtro }),
              }),
            ),
          ),
        ),
      ),
    ),
  );

  addClique$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(BannerActions.addClique),
        mergeMap(({ id }) => this.semFalha(this.bannerApiService.addClique(id))),
      ),
    { dispatch: false },
  );

  addCliqueHomeOmni$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(BannerActions.addCliqueHomeOmni),
        mergeMap(({ id }) => this.semFalha(this.bannerApiService.addCliqueHomeOmni(id))),
      ),
    { dispatch: false },
  );

  private semFalha(pedido: Observable<unknown>): Observable<unknown> {
    return pedido.pipe(catchError(() => EMPTY));
  }
}

/** Completes the URLs of the pictures. Throws if the answer has no `slides`, so that the request fails. */
const comEnderecos = (banners: BannerCarousel, bucket: string): BannerCarousel => ({
  ...banners,
  slides: banners.slides.map((slide) => ({ ...slide, src: `${bucket}/files/banner_imagens/${slide.src}` })),
});
