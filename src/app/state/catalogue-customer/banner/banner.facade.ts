import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, filter, map, type Observable, startWith } from 'rxjs';
import { type BannerCarousel } from '@app/core/models/banner';
import { LocalizacaoBanner } from '@app/core/models/tabelas/localizacao-banner';
import { BannerActions, type BannerStateKey } from '@app/state/catalogue-customer/banner/banner.actions';
import { bannerSelectors } from '@app/state/catalogue-customer/banner/banner.selectors';

const daColecao = (id: number | string) => `colecoes.id=${encodeURIComponent(id)}`;
const doDepartamento = (id: number | string) => `cm.id=${encodeURIComponent(id)}`;

/**
 * The banners of each place; null until they are there. Those over a listing have their place kept as long as they may
 * come: where there are none they come without slides.
 */
@Injectable({ providedIn: 'root' })
export class BannerFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(bannerSelectors.isLoading());
  readonly bannersVitrine$ = this.store.select(bannerSelectors.getBannerVitrine());
  readonly bannersVitrineEmBaixo$ = this.store.select(bannerSelectors.getBannerVitrineEmbaixo());
  readonly bannersOfertas$ = this.comLugar('ofertas', this.store.select(bannerSelectors.getBannerOfertas()));
  readonly bannersReceitas$ = this.comLugar('receitas', this.store.select(bannerSelectors.getBannerReceitas()));
  readonly bannersColecoes$ = this.comLugar('colecoes', this.store.select(bannerSelectors.getBannerColecoes()));
  readonly bannersColecao$ = this.store.select(bannerSelectors.getBannerColecao());
  readonly bannersDepartamentos$ = this.store.select(bannerSelectors.getBannerDepartamentos());
  readonly bannersInstitucionais$ = this.store.select(bannerSelectors.getBannerInstitucionais());

  getBannersVitrineSuperior(): void {
    this.load(LocalizacaoBanner.VITRINE_SUPERIOR, 'vitrine', '');
  }

  getBannersVitrineInferior(): void {
    this.load(LocalizacaoBanner.VITRINE_INFERIOR, 'vitrineEmBaixo', '');
  }

  getBannersOfertas(): void {
    this.load(LocalizacaoBanner.OFERTAS, 'ofertas', '');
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

  /** Of a department, or of one of its sections. */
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

  /** Those of this collection alone. Others that come into their place leave them as they are. */
  bannersDaColecao$(id: number): Observable<BannerCarousel | null> {
    return this.comLugar('colecao', soDe(this.bannersColecao$, daColecao(id)));
  }

  /** The same for a department or a section. */
  bannersDoDepartamento$(id: number): Observable<BannerCarousel | null> {
    return this.comLugar('departamentos', soDe(this.bannersDepartamentos$, doDepartamento(id)));
  }

  /** Those of this place are on their way, or read again as soon as there is a chance. */
  isEsperado$(place: BannerStateKey): Observable<boolean> {
    return this.store.select(bannerSelectors.isEsperado(place));
  }

  addClique(id: number): void {
    this.store.dispatch(BannerActions.addClique({ id }));
  }

  addCliqueHomeOmni(id: number): void {
    this.store.dispatch(BannerActions.addCliqueHomeOmni({ id }));
  }

  private comLugar(place: BannerStateKey, banners$: Observable<BannerCarousel | null>) {
    return combineLatest([banners$, this.isEsperado$(place)]).pipe(
      map(([banners, isEsperado]) => banners ?? (isEsperado ? null : SEM_BANNERS)),
      distinctUntilChanged(),
    );
  }

  private load(local: LocalizacaoBanner, stateKey: BannerStateKey, filtro?: string): void {
    this.store.dispatch(BannerActions.loadBanner({ local, stateKey, filtro }));
  }
}

const SEM_BANNERS: BannerCarousel = { slides: [] };

const soDe = (banners$: Observable<BannerCarousel | null>, filtro: string) =>
  banners$.pipe(
    filter((banners) => banners?.filtro === filtro),
    startWith(null),
  );
