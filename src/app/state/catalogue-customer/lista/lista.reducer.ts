import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type Lista } from '@app/core/models/lista';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const listaFeatureKey = 'lista';

export interface ListaData {
  /** The customer's own, then those that others share. */
  listas: EntityState<Lista>;
  listaSelecionadaId: number | null;
}

export type ListaState = BaseState<ListaData, string | null>;

export const listaAdapter = createEntityAdapter<Lista>({ selectId: ({ lista_id }) => lista_id });

export const initialListaState: ListaState = {
  data: { listas: listaAdapter.getInitialState(), listaSelecionadaId: null },
  status: RequestStatus.PENDING,
  error: null,
};
