import { createReducer, on } from '@ngrx/store';
import { type BannerCarousel } from '@app/core/models/banner';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { BannerActions, type BannerStateKey } from '@app/state/catalogue-customer/banner/banner.actions';

export const bannerFeatureKey = 'banner';

/** One status for all places: that of the load that started or ended last. */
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
  on(BannerActions.loadBanner, (state): BannerState => ({ ...state, status: RequestStatus.LOADING, error: null })),
  on(BannerActions.loadBannerSuccess, ({ data }, { banners, stateKey }): BannerState => ({
    data: { ...data, [stateKey]: banners },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(BannerActions.loadBannerError, ({ data }, { error, stateKey }): BannerState => ({
    data: { ...data, [stateKey]: null },
    status: RequestStatus.ERROR,
    error: error.error,
  })),
);
