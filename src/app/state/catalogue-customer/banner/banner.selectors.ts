import { BaseSelectors } from '@app/state/base/base-selectors';
import { bannerFeatureKey, type BannerState } from '@app/state/catalogue-customer/banner/banner.reducer';

class BannerSelectors extends BaseSelectors<BannerState> {
  getBannerReceitas() {
    return this.select(({ data }) => data.receitas);
  }

  getBannerDepartamentos() {
    return this.select(({ data }) => data.departamentos);
  }

  getBannerInstitucionais() {
    return this.select(({ data }) => data.institucionais);
  }

  getBannerColecoes() {
    return this.select(({ data }) => data.colecoes);
  }

  getBannerColecao() {
    return this.select(({ data }) => data.colecao);
  }

  getBannerVitrine() {
    return this.select(({ data }) => data.vitrine);
  }

  getBannerVitrineEmbaixo() {
    return this.select(({ data }) => data.vitrineEmBaixo);
  }

  getBannerOfertas() {
    return this.select(({ data }) => data.ofertas);
  }
}

export const bannerSelectors = new BannerSelectors(bannerFeatureKey);
