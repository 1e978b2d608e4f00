import { createReducer, on } from '@ngrx/store';
import { type BannerCarousel } from '@app/core/models/banner';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { BannerActions, type BannerStateKey } from '@app/state/catalogue-customer/banner/banner.actions';

export const bannerFeatureKey = 'banner';

/** The banners for each place in the app. All places share one `status`, which belongs to the latest request. */
export type BannerState = BaseState<Record<BannerStateKey, BannerCarousel | null>>;

export const initialBannerState: BannerState = {
  data: {
    receitas: null,
    departamentos: null,
    institucionais: null,
    colecoes: null,
    colecao: null,
    vitrine: null,
    vitrineEmBaixo: null,
    ofertas: null,
  },
  status: RequestStatus.PENDING,
  error: null,
};

export const bannerReducer = createReducer(
  initialBannerState,
  on(BannerActions.loadBanner, ({ data }): BannerState => ({ data, status: RequestStatus.LOADING, error: null })),
  on(BannerActions.loadBannerSuccess, ({ data }, { banners, stateKey }): BannerState => ({
    data: { ...data, [stateKey]: banners },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  // After a failure set empty `slides` instead of null, because the page shows a placeholder as long as the banners are
  // null.
  on(BannerActions.loadBannerError, ({ data }, { error, stateKey, filtro }): BannerState => ({
    data: { ...data, [stateKey]: { slides: [], filtro } },
    status: RequestStatus.ERROR,
    error: error.error,
  })),
);
