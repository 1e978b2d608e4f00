/*
 * Exposes the banner lists of the feature state as selectors, one for each place where banners are
 * shown. Each selector takes one field of `data`, and the single exported instance ties them to
 * the state stored under `bannerFeatureKey`.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { bannerFeatureKey, type BannerState } from '@app/state/catalogue-customer/banner/banner.reducer';

class BannerSelectors extends BaseSelectors<BannerState> {
  readonly getBannerReceitas = this.select(({ data }) => data.receitas);
  readonly getBannerDepartamentos = this.select(({ data }) => data.departamentos);
  readonly getBannerInstitucionais = this.select(({ data }) => data.institucionais);
  readonly getBannerColecoes = this.select(({ data }) => data.colecoes);
  readonly getBannerColecao = this.select(({ data }) => data.colecao);
  readonly getBannerVitrine = this.select(({ data }) => data.vitrine);
  readonly getBannerVitrineEmbaixo = this.select(({ data }) => data.vitrineEmBaixo);
  readonly getBannerOfertas = this.select(({ data }) => data.ofertas);
}

export const bannerSelectors = new BannerSelectors(bannerFeatureKey);
