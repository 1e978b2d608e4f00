import { createReducer, on } from '@ngrx/store';
import { type Paginator } from '@app/core/models/api';
import { type Receita } from '@app/core/models/receita';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';
import { ReceitasActions } from '@app/state/catalogue-customer/receitas/receitas.actions';

export const receitasFeatureKey = 'receitas';

interface ReceitasData {
  receitas: Receita[];
  /** The recipe that was opened last; an empty object until it has loaded. */
  receita: Partial<Receita>;
  pagina: Paginator | undefined;
}

export interface ReceitasState extends BaseState<ReceitasData, string | null> {
  /** The status of requests for `receitas`. `status` belongs to requests for a single recipe. */
  statusLista: RequestStatus;
}

export const initialReceitasState: ReceitasState = {
  data: { receitas: [], receita: {}, pagina: undefined },
  status: RequestStatus.PENDING,
  statusLista: RequestStatus.PENDING,
  error: null,
};

const comLista = (state: ReceitasState, receitas: Receita[], pagina: Paginator | undefined): ReceitasState => ({
  ...state,
  data: { ...state.data, receitas, pagina },
  statusLista: RequestStatus.SUCCESS,
});

export const receitasReducer = createReducer(
  initialReceitasState,
  on(ReceitasActions.getReceita, (state, { receitaId }): ReceitasState => ({
    ...state,
    data: { ...state.data, receita: String(state.data.receita.id) === String(receitaId) ? state.data.receita : {} },
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ReceitasActions.getReceitaSuccess, ReceitasActions.visualizarReceita, (state, { receita }): ReceitasState => ({
    ...state,
    data: { ...state.data, receita },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ReceitasActions.getReceitaFailure, (state, { error }): ReceitasState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),
  on(ReceitasActions.getReceitas, (state): ReceitasState => ({ ...state, statusLista: RequestStatus.LOADING })),
  // Set the status LOADING only if there is a next page. After the last page no request is sent, so this status would
  // never end.
  on(ReceitasActions.buscarMais, (state): ReceitasState =>
    temMais(state.data.pagina) ? { ...state, statusLista: RequestStatus.LOADING } : state,
  ),
  on(ReceitasActions.getReceitasSuccess, (state, { receitas, pagina }) => comLista(state, receitas, pagina)),
  on(ReceitasActions.buscarMaisSuccess, (state, { receitas, pagina }) =>
    comLista(state, [...state.data.receitas, ...receitas], pagina),
  ),
  on(ReceitasActions.getReceitasFailure, (state): ReceitasState => ({ ...state, statusLista: RequestStatus.ERROR })),
);
