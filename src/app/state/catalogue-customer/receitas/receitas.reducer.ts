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

export type ReceitasState = BaseState<ReceitasData, string | null>;

export const initialReceitasState: ReceitasState = {
  data: { receitas: [], receita: {}, pagina: {} },
  status: RequestStatus.PENDING,
  error: null,
};

const comDados = ({ data }: ReceitasState, novos: Partial<ReceitasData>): ReceitasState => ({
  data: { ...data, ...novos },
  status: RequestStatus.SUCCESS,
  error: null,
});

export const receitasReducer = createReducer(
  initialReceitasState,
  on(ReceitasActions.getReceita, ({ data }, { receitaId }): ReceitasState => ({
    data: String(data.receita.id) === String(receitaId) ? data : initialReceitasState.data,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ReceitasActions.getReceitas, ReceitasActions.buscarMais, (state): ReceitasState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ReceitasActions.getReceitaSuccess, ReceitasActions.visualizarReceita, (state, { receita }) =>
    comDados(state, { receita }),
  ),
  on(ReceitasActions.getReceitasSuccess, (state, { receitas, pagina }) => comDados(state, { receitas, pagina })),
  // The list may have begun anew meanwhile: only the page that continues it belongs to it.
  on(ReceitasActions.buscarMaisSuccess, (state, { receitas, pagina }) =>
    (state.data.pagina.page ?? 0) + 1 === pagina.page
      ? comDados(state, { receitas: [...state.data.receitas, ...receitas], pagina })
      : state,
  ),
  on(ReceitasActions.buscarMaisCancel, (state) => comDados(state, {})),
  on(ReceitasActions.getReceitaFailure, ReceitasActions.getReceitasFailure, (state, { error }): ReceitasState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),
);
