import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { partition } from 'es-toolkit';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Lista } from '@app/core/models/lista';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';

export const listaFeatureKey = 'lista';

export interface ListaData {
  /** The customer's own, then those that others share. */
  listas: EntityState<Lista>;
  listaSelecionadaId: number | null;
}

export interface ListaState extends BaseState<ListaData, string | null> {
  /** Which couldn't be read, and haven't come since: having none would be a guess. */
  naoLidas: { minhas: boolean; compartilhadas: boolean };
  /** Of all lists; `status` is that of a single one. */
  statusListas: RequestStatus;
}

export const listaAdapter = createEntityAdapter<Lista>({ selectId: ({ lista_id }) => lista_id });

const { selectAll } = listaAdapter.getSelectors();

export const initialListaState: ListaState = {
  data: { listas: listaAdapter.getInitialState(), listaSelecionadaId: null },
  naoLidas: { minhas: false, compartilhadas: false },
  statusListas: RequestStatus.PENDING,
  status: RequestStatus.PENDING,
  error: null,
};

const comDados = (state: ListaState, data: Partial<ListaData>): ListaState => ({
  ...state,
  data: { ...state.data, ...data },
  status: RequestStatus.SUCCESS,
  error: null,
});

export const listaReducer = createReducer(
  initialListaState,
  on(ListaActions.getListas, (state): ListaState => ({ ...state, statusListas: RequestStatus.LOADING })),
  on(ListaActions.criarLista, ListaActions.getLista, ListaActions.editarLista, (state): ListaState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ListaActions.getListasSuccess, (state, { minhasListas, compartilhadas }): ListaState => {
    const [deOutros, minhas] = partition(selectAll(state.data.listas), ({ compartilhada }) => Boolean(compartilhada));
    const listas = [...(minhasListas ?? minhas), ...(compartilhadas ?? deOutros)];
    return {
      ...state,
      data: { ...state.data, listas: listaAdapter.setAll(listas, state.data.listas) },
      naoLidas: { minhas: !minhasListas, compartilhadas: !compartilhadas },
      statusListas: RequestStatus.SUCCESS,
    };
  }),
  on(ListaActions.getListaSuccess, (state, { lista }) =>
    comDados(state, { listas: listaAdapter.upsertOne(lista, state.data.listas), listaSelecionadaId: lista.lista_id }),
  ),
  // By the time of the answer another one may be open.
  on(ListaActions.criarListaSuccess, ListaActions.editarListaSuccess, (state, { lista }) =>
    comDados(state, {
      listas: listaAdapter.upsertOne(lista, state.data.listas),
      listaSelecionadaId: state.data.listaSelecionadaId ?? lista.lista_id,
    }),
  ),
  on(ListaActions.limparListaSelecionada, (state) => comDados(state, { listaSelecionadaId: null })),
  on(ListaActions.excluirLista, (state, { listaId }) =>
    comDados(state, { listas: listaAdapter.removeOne(listaId, state.data.listas), listaSelecionadaId: null }),
  ),
  // An answer that was on its way may have brought it back.
  on(ListaActions.excluirListaSuccess, (state, { listaId }) =>
    comDados(state, { listas: listaAdapter.removeOne(listaId, state.data.listas) }),
  ),
  on(
    ListaActions.criarListaFailure,
    ListaActions.getListaFailure,
    ListaActions.editarListaFailure,
    ListaActions.excluirListaFailure,
    (state, { error }): ListaState => ({
      ...state,
      status: RequestStatus.ERROR,
      error: mensagemDoServidor(error),
    }),
  ),
);
