/*
 * Defines the events for loading banners and counting clicks on them. `stateKey` goes from the
 * request to its result: the effects use it to cancel an older request for the same place, and the
 * reducer uses it to choose the entry to replace.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type BannerCarousel } from '@app/core/models/banner';
import { type LocalizacaoBanner } from '@app/core/models/tabelas/localizacao-banner';

/**
 * Each key needs an entry in `initialBannerState`. `colecoes` and `colecao` load from the same
 * `LocalizacaoBanner`, but separate keys keep them from overwriting or cancelling each other.
 */
export type BannerStateKey =
  'receitas' | 'departamentos' | 'institucionais' | 'colecoes' | 'colecao' | 'vitrine' | 'vitrineEmBaixo' | 'ofertas';

export const BannerActions = {
  loadBanner: createAction(
    '[Banner/API] Load Banner',
    props<{ local: LocalizacaoBanner; stateKey: BannerStateKey; filtro: string }>(),
  ),
  loadBannerSuccess: createAction(
    '[Banner/API] Load Banner Success',
    props<{ banners: BannerCarousel; stateKey: BannerStateKey }>(),
  ),
  loadBannerError: createAction(
    '[Banner/API] Load Banner Error',
    props<{ error: ApiError; stateKey: BannerStateKey; filtro: string }>(),
  ),
  addClique: createAction('[Banner/API] Add clique', props<{ id: number }>()),
  addCliqueHomeOmni: createAction('[Banner/API] Add clique Home Omni', props<{ id: number }>()),
};
