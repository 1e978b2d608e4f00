import { BaseSelectors } from '@app/state/base/base-selectors';
import { filtroFeatureKey, type FiltroState } from '@app/state/catalogue-customer/filtro/filtro.reducer';

class FiltroSelectors extends BaseSelectors<FiltroState> {
  getFiltroAtivoPagina() {
    return this.select(({ data }) => data.filtroAtivo);
  }

  getFiltroAtivo() {
    return this.select(({ data }) => (data.filtroAtivo ? data[data.filtroAtivo] : []));
  }

  getFiltroClassificacaoMercadologica() {
    return this.select(({ data }) => data.filtroClassificacaoMercadologica);
  }

  getFiltrosBusca() {
    return this.select(({ data }) => data.filtrosBusca);
  }

  getFiltroFavoritos() {
    return this.select(({ data }) => data.filtroFavoritos);
  }

  getFiltroMinhasListas() {
    return this.select(({ data }) => data.filtroMinhasListas);
  }

  getFiltrosOfertas() {
    return this.select(({ data }) => data.filtrosOfertas);
  }
}

export const filtroSelectors = new FiltroSelectors(filtroFeatureKey);
