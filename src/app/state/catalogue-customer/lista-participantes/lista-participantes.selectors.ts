/*
 * Reads the participants from their feature state as an array. The selectors come from the
 * reducer's own adapter, because the state holds ids and entities and not a plain array.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  listaParticipantesAdapter,
  listaParticipantesFeatureKey,
  type ListaParticipantesState,
} from '@app/state/catalogue-customer/lista-participantes/lista-participantes.reducer';

const { selectAll } = listaParticipantesAdapter.getSelectors();

class ListaParticipantesSelectors extends BaseSelectors<ListaParticipantesState> {
  readonly getParticipantesMinhaListaArray = this.select(({ data }) => selectAll(data));
}

export const listaParticipantesSelectors = new ListaParticipantesSelectors(listaParticipantesFeatureKey);
