import { createReducer, on } from '@ngrx/store';
import { type Paginator } from '@app/core/models/api';
import { type Receita } from '@app/core/models/receita';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ReceitasActions } from '@app/state/catalogue-customer/receitas/receitas.actions';

export const receitasFeatureKey = 'receitas';

interface ReceitasData {
  receitas: Receita[];
  /** The one being viewed; without fields while there is none. */
  receita: Partial<Receita>;
  /** Where the list ends so far. */
  pagina: Partial<Paginator>;
}

export interface ReceitasState extends BaseState<ReceitasData, string | null> {
  /** Of the list; `status` is that of a single recipe. */
  statusLista: RequestStatus;
}

export const initialReceitasState: ReceitasState = {
  data: { receitas: [], receita: {}, pagina: {} },
  status: RequestStatus.PENDING,
  statusLista: RequestStatus.PENDING,
  error: null,
};

const comLista = (state: ReceitasState, novos: Partial<ReceitasData>): ReceitasState => ({
  ...state,
  data: { ...state.data, ...novos },
  statusLista: RequestStatus.SUCCESS,
});

export const receitasReducer = createReducer(
  initialReceitasState,
  on(ReceitasActions.getReceita, (state, { receitaId }): ReceitasState => ({
    ...(String(state.data.receita.id) === String(receitaId) ? state : initialReceitasState),
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ReceitasActions.getReceitas, ReceitasActions.buscarMais, (state): ReceitasState => ({
    ...state,
    statusLista: RequestStatus.LOADING,
  })),
  on(ReceitasActions.getReceitaSuccess, ReceitasActions.visualizarReceita, (state, { receita }): ReceitasState => ({
    ...state,
    data: { ...state.data, receita },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ReceitasActions.getReceitasSuccess, (state, { receitas, pagina }) => comLista(state, { receitas, pagina })),
  // The list may have begun anew meanwhile: only the page that continues it belongs to it.
  on(ReceitasActions.buscarMaisSuccess, (state, { receitas, pagina }) =>
    (state.data.pagina.page ?? 0) + 1 === pagina.page
      ? comLista(state, { receitas: [...state.data.receitas, ...receitas], pagina })
      : state,
  ),
  on(ReceitasActions.buscarMaisCancel, (state) => comLista(state, {})),
  on(ReceitasActions.getReceitaFailure, (state, { error }): ReceitasState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),
  on(ReceitasActions.getReceitasFailure, (state): ReceitasState => ({ ...state, statusLista: RequestStatus.ERROR })),
);
