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
  /** Of the list alone; `status` is that of the latest request, for a recipe too. */
  statusLista: RequestStatus;
}

export const initialReceitasState: ReceitasState = {
  data: { receitas: [], receita: {}, pagina: {} },
  status: RequestStatus.PENDING,
  statusLista: RequestStatus.PENDING,
  error: null,
};

const comDados = (state: ReceitasState, novos: Partial<ReceitasData>): ReceitasState => ({
  ...state,
  data: { ...state.data, ...novos },
  status: RequestStatus.SUCCESS,
  error: null,
});
const comLista = (state: ReceitasState, novos: Partial<ReceitasData>): ReceitasState => ({
  ...comDados(state, novos),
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
    status: RequestStatus.LOADING,
    statusLista: RequestStatus.LOADING,
    error: null,
  })),
  on(ReceitasActions.getReceitaSuccess, ReceitasActions.visualizarReceita, (state, { receita }) =>
    comDados(state, { receita }),
  ),
  on(ReceitasActions.getReceitasSuccess, (state, { receitas, pagina }) => comLista(state, { receitas, pagina })),
  // The list may have begun anew meanwhile: only the page that continues it belongs to it.
  on(ReceitasActions.buscarMaisSuccess, (state, { receitas, pagina }) =>
    (state.data.pagina.page ?? 0) + 1 === pagina.page
      ? comLista(state, { receitas: [...state.data.receitas, ...receitas], pagina })
      : state,
  ),
  on(ReceitasActions.buscarMaisCancel, (state) => comLista(state, {})),
  on(
    ReceitasActions.getReceitaFailure,
    ReceitasActions.getReceitasFailure,
    (state, { type, error }): ReceitasState => ({
      ...state,
      status: RequestStatus.ERROR,
      statusLista: type === ReceitasActions.getReceitasFailure.type ? RequestStatus.ERROR : state.statusLista,
      error: error.message ?? null,
    }),
  ),
);
