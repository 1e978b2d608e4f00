/*
 * Reads the shopping lists from the state: by id, as one array, split into own and shared ones, or
 * just the selected one. The two split arrays derive from `getListasArray`, so they keep its
 * order.
 */
import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import { listaAdapter, listaFeatureKey, type ListaState } from '@app/state/catalogue-customer/lista/lista.reducer';

const { selectAll, selectEntities } = listaAdapter.getSelectors();

class ListaSelectors extends BaseSelectors<ListaState> {
  readonly getListas = this.select(({ data }) => selectEntities(data.listas));
  readonly getListasArray = this.select(({ data }) => selectAll(data.listas));

  readonly getMinhasListasArray = createSelector(this.getListasArray, (listas) =>
    listas.filter(({ compartilhada }) => !compartilhada),
  );

  readonly getListasCompartilhadasArray = createSelector(this.getListasArray, (listas) =>
    listas.filter(({ compartilhada }) => compartilhada),
  );

  readonly isListasLoaded = this.select(({ statusListas }) => isLoaded(statusListas));
  /**
   * True if the last reading of all lists failed. Failures about a single list are in `status` and
   * don't count here.
   */
  readonly getListasNaoLidas = this.select(({ statusListas }) => statusListas === RequestStatus.ERROR);

  /**
   * Null if no list is selected, and also if the selected id has no entity: the list hasn't
   * arrived yet, or it was removed while its id stayed selected.
   */
  readonly getListaSelecionada = this.select(({ data: { listas, listaSelecionadaId } }) =>
    listaSelecionadaId === null ? null : (listas.entities[listaSelecionadaId] ?? null),
  );
}

export const listaSelectors = new ListaSelectors(listaFeatureKey);
