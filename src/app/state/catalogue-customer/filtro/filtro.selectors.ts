/*
 * Reads the filter state for the facade: each list by itself, and the list of whichever page is
 * active.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { filtroFeatureKey, type FiltroState } from '@app/state/catalogue-customer/filtro/filtro.reducer';

class FiltroSelectors extends BaseSelectors<FiltroState> {
  readonly getFiltroAtivoPagina = this.select(({ data }) => data.filtroAtivo);
  /**
   * The active page's name serves as the key into `data`. With no active page the result is an
   * empty list, so readers need no null check.
   */
  readonly getFiltroAtivo = this.select(({ data }) => (data.filtroAtivo ? data[data.filtroAtivo] : []));
  readonly getFiltroClassificacaoMercadologica = this.select(({ data }) => data.filtroClassificacaoMercadologica);
  readonly getFiltrosBusca = this.select(({ data }) => data.filtrosBusca);
  readonly getFiltroFavoritos = this.select(({ data }) => data.filtroFavoritos);
  readonly getFiltroMinhasListas = this.select(({ data }) => data.filtroMinhasListas);
  readonly getFiltrosOfertas = this.select(({ data }) => data.filtrosOfertas);
}

export const filtroSelectors = new FiltroSelectors(filtroFeatureKey);
