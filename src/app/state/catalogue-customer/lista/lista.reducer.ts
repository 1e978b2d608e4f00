import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type Lista } from '@app/core/models/lista';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';

export const listaFeatureKey = 'lista';

export interface ListaData {
  /** The customer's own lists, followed by the lists that others share with the customer. */
  listas: EntityState<Lista>;
  listaSelecionadaId: number | null;
}

export interface ListaState extends BaseState<ListaData, string | null> {
  /** The status of the request for all lists. `status` belongs to requests about a single list. */
  statusListas: RequestStatus;
}

export const listaAdapter = createEntityAdapter<Lista>({ selectId: ({ lista_id }) => lista_id });

export const initialListaState: ListaState = {
  data: { listas: listaAdapter.getInitialState(), listaSelecionadaId: null },
  statusListas: RequestStatus.PENDING,
  status: RequestStatus.PENDING,
  error: null,
};

const comListas = (state: ListaState, listas: EntityState<Lista>): ListaState => ({
  ...state,
  data: { ...state.data, listas },
});

const receber = (state: ListaState, lista: Lista): ListaState => ({
  ...comListas(state, listaAdapter.upsertOne(lista, state.data.listas)),
  status: RequestStatus.SUCCESS,
  error: null,
});

const semLista = (state: ListaState, listaId: number): ListaState =>
  comListas(state, listaAdapter.removeOne(listaId, state.data.listas));

export const listaReducer = createReducer(
  initialListaState,
  on(ListaActions.getListas, (state): ListaState => ({ ...state, statusListas: RequestStatus.LOADING })),
  on(ListaActions.getListasSuccess, (state, { listas }): ListaState => ({
    ...comListas(state, listaAdapter.setAll(listas, state.data.listas)),
    statusListas: RequestStatus.SUCCESS,
  })),
  on(ListaActions.getListasFailure, (state): ListaState => ({ ...state, statusListas: RequestStatus.ERROR })),
  // If the state holds this list already, the page shows the old data until the answer arrives.
  on(ListaActions.getLista, (state, { listaId }): ListaState => ({
    ...state,
    data: { ...state.data, listaSelecionadaId: listaId },
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(
    ListaActions.getListaSuccess,
    ListaActions.criarListaSuccess,
    ListaActions.editarListaSuccess,
    (state, { lista }) => receber(state, lista),
  ),
  // If the store refuses the request, remove the list: its owner has deleted it, or doesn't share it any more.
  on(ListaActions.getListaFailure, (state, { error, listaId }) =>
    isIncerta(error) ? state : semLista(state, listaId),
  ),
  on(ListaActions.excluirListaSuccess, (state, { listaId }) => semLista(state, listaId)),
  on(
    ListaActions.criarListaFailure,
    ListaActions.getListaFailure,
    ListaActions.editarListaFailure,
    ListaActions.excluirListaFailure,
    (state, { error }): ListaState => ({ ...state, status: RequestStatus.ERROR, error: mensagemDoServidor(error) }),
  ),
);
