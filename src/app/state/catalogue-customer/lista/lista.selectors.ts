import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import { listaAdapter, listaFeatureKey, type ListaState } from '@app/state/catalogue-customer/lista/lista.reducer';

const { selectAll, selectEntities } = listaAdapter.getSelectors();

class ListaSelectors extends BaseSelectors<ListaState> {
  getListas() {
    return this.select(({ data }) => selectEntities(data.listas));
  }

  getListasArray() {
    return this.select(({ data }) => selectAll(data.listas));
  }

  getMinhasListasArray() {
    return createSelector(this.getListasArray(), (listas) => listas.filter(({ compartilhada }) => !compartilhada));
  }

  getListasCompartilhadasArray() {
    return createSelector(this.getListasArray(), (listas) => listas.filter(({ compartilhada }) => compartilhada));
  }

  isListasLoaded() {
    return this.select(({ statusListas }) => isLoaded(statusListas));
  }

  getListasNaoLidas() {
    return this.select(({ statusListas }) => statusListas === RequestStatus.ERROR);
  }

  getListaSelecionada() {
    return this.select(({ data: { listas, listaSelecionadaId } }) =>
      listaSelecionadaId === null ? null : (listas.entities[listaSelecionadaId] ?? null),
    );
  }
}

export const listaSelectors = new ListaSelectors(listaFeatureKey);
