import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter, type Observable, startWith } from 'rxjs';
import { type BannerCarousel } from '@app/core/models/banner';
import { LocalizacaoBanner } from '@app/core/models/tabelas/localizacao-banner';
import { BannerActions, type BannerStateKey } from '@app/state/catalogue-customer/banner/banner.actions';
import { bannerSelectors } from '@app/state/catalogue-customer/banner/banner.selectors';

const daColecao = (id: number | string) => `colecoes.id=${encodeURIComponent(id)}`;
const doDepartamento = (id: number | string) => `cm.id=${encodeURIComponent(id)}`;

/**
 * The banners, with a stream for each place in the app. A stream emits null until the banners have loaded. If the place
 * has no banners, `slides` is empty.
 */
@Injectable({ providedIn: 'root' })
export class BannerFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(bannerSelectors.isLoading);
  readonly bannersVitrine$ = this.store.select(bannerSelectors.getBannerVitrine);
  readonly bannersVitrineEmBaixo$ = this.store.select(bannerSelectors.getBannerVitrineEmbaixo);
  readonly bannersOfertas$ = this.store.select(bannerSelectors.getBannerOfertas);
  readonly bannersReceitas$ = this.store.select(bannerSelectors.getBannerReceitas);
  readonly bannersColecoes$ = this.store.select(bannerSelectors.getBannerColecoes);
  readonly bannersColecao$ = this.store.select(bannerSelectors.getBannerColecao);
  readonly bannersDepartamentos$ = this.store.select(bannerSelectors.getBannerDepartamentos);
  readonly bannersInstitucionais$ = this.store.select(bannerSelectors.getBannerInstitucionais);

  getBannersVitrineSuperior(): void {
    this.load(LocalizacaoBanner.VITRINE_SUPERIOR, 'vitrine');
  }

  getBannersVitrineInferior(): void {
    this.load(LocalizacaoBanner.VITRINE_INFERIOR, 'vitrineEmBaixo');
  }

  getBannersOfertas(): void {
    this.load(LocalizacaoBanner.OFERTAS, 'ofertas');
  }

  getBannersReceitas(): void {
    this.load(LocalizacaoBanner.RECEITAS, 'receitas');
  }

  getBannersColecoes(): void {
    this.load(LocalizacaoBanner.COLECAO, 'colecoes');
  }

  getBannersColecao(id: number | string): void {
    this.load(LocalizacaoBanner.COLECAO, 'colecao', daColecao(id));
  }

  getBannersDepartamentos(id: number | string): void {
    this.load(LocalizacaoBanner.CLASSIFICACAO_MERCADOLOGICA, 'departamentos', doDepartamento(id));
  }

  getBannersInstitucionais(slug: string): void {
    this.load(
      LocalizacaoBanner.PAGINAS_INSTITUCIONAIS,
      'institucionais',
      `paginasexibidas.slug=${encodeURIComponent(slug)}`,
    );
  }

  /**
   * Emits null until the banners of this collection have loaded. Skips the banners of other collections, which
   * `bannersColecao$` may still hold.
   */
  bannersDaColecao$(id: number): Observable<BannerCarousel | null> {
    return comFiltro(this.bannersColecao$, daColecao(id));
  }

  /**
   * Emits null until the banners of this department or section have loaded. Skips the banners of other departments,
   * which `bannersDepartamentos$` may still hold.
   */
  bannersDoDepartamento$(id: number): Observable<BannerCarousel | null> {
    return comFiltro(this.bannersDepartamentos$, doDepartamento(id));
  }

  addClique(id: number): void {
    this.store.dispatch(BannerActions.addClique({ id }));
  }

  addCliqueHomeOmni(id: number): void {
    this.store.dispatch(BannerActions.addCliqueHomeOmni({ id }));
  }

  private load(local: LocalizacaoBanner, stateKey: BannerStateKey, filtro = ''): void {
    this.store.dispatch(BannerActions.loadBanner({ local, stateKey, filtro }));
  }
}

const comFiltro = (banners$: Observable<BannerCarousel | null>, filtro: string) =>
  banners$.pipe(
    filter((banners) => banners?.filtro === filtro),
    startWith(null),
  );
