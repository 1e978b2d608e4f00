import { createReducer, on } from '@ngrx/store';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type BannerCarousel } from '@app/core/models/banner';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { BannerActions, type BannerStateKey } from '@app/state/catalogue-customer/banner/banner.actions';

export const bannerFeatureKey = 'banner';

/** One status for all places: that of the load that started or ended last. */
export interface BannerState extends BaseState<Record<BannerStateKey, BannerCarousel | null>> {
  /** Places that were asked for, and not answered yet: their banners may come after a failure too. */
  esperados: BannerStateKey[];
}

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
  esperados: [],
  status: RequestStatus.PENDING,
  error: null,
};

const sem = (esperados: BannerStateKey[], stateKey: BannerStateKey): BannerStateKey[] =>
  esperados.filter((outro) => outro !== stateKey);

export const bannerReducer = createReducer(
  initialBannerState,
  on(BannerActions.loadBanner, ({ data, esperados }, { stateKey }): BannerState => ({
    data,
    esperados: [...sem(esperados, stateKey), stateKey],
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(BannerActions.loadBannerSuccess, ({ data, esperados }, { banners, stateKey }): BannerState => ({
    data: { ...data, [stateKey]: banners },
    esperados: sem(esperados, stateKey),
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(BannerActions.loadBannerError, ({ data, esperados }, { error, stateKey }): BannerState => ({
    data: { ...data, [stateKey]: null },
    esperados: isIncerta(error) ? esperados : sem(esperados, stateKey),
    status: RequestStatus.ERROR,
    error: error.error,
  })),
);
