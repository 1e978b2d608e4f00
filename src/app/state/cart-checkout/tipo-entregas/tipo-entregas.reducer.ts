import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

export const tipoEntregasFeatureKey = 'tipo-entregas';

/** The collection holds the options of the last lookup, in the order received. */
export interface TipoEntregasState extends BaseState<TipoEntrega[], string | null>, EntityState<TipoEntrega> {
  /** Delivery; else pick-up. */
  isEntrega: boolean;
  tipoEntregaSelecionadaId: number | null;
  horarioSelecionado: Horario | null;
  tipoEntregaPadrao: TipoEntrega[];
}

export const tipoEntregasAdapter = createEntityAdapter<TipoEntrega>();

export const initialTipoEntregasState: TipoEntregasState = tipoEntregasAdapter.getInitialState({
  data: [],
  isEntrega: true,
  tipoEntregaSelecionadaId: null,
  horarioSelecionado: null,
  tipoEntregaPadrao: [],
  status: RequestStatus.PENDING,
  error: null,
});

export const tipoEntregasReducer = createReducer(
  initialTipoEntregasState,
  on(TipoEntregasActions.resetTiposEntrega, () => initialTipoEntregasState),
  on(TipoEntregasActions.resetTiposEntregaSelecionada, (state): TipoEntregasState => ({
    ...state,
    tipoEntregaSelecionadaId: null,
    horarioSelecionado: null,
  })),
  on(TipoEntregasActions.setFormaEntrega, (state, { isEntrega }): TipoEntregasState => ({ ...state, isEntrega })),
  on(
    TipoEntregasActions.getFretesPorCep,
    TipoEntregasActions.getTipoEntregaPadrao,
    TipoEntregasActions.getTiposEntregasEndereco,
    TipoEntregasActions.getHorarios,
    (state): TipoEntregasState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(
    TipoEntregasActions.getFretesPorCepSuccess,
    TipoEntregasActions.getTiposEntregasEnderecoSuccess,
    TipoEntregasActions.getTipoEntregaSuccess,
    (state, { tiposEntregas }) =>
      tipoEntregasAdapter.setAll(tiposEntregas, { ...state, status: RequestStatus.SUCCESS }),
  ),
  on(TipoEntregasActions.getTipoEntregaPadraoSuccess, (state, { tipoEntrega }): TipoEntregasState => ({
    ...state,
    tipoEntregaPadrao: tipoEntrega,
    status: RequestStatus.SUCCESS,
  })),
  on(
    TipoEntregasActions.getFretesPorCepFailure,
    TipoEntregasActions.getTipoEntregaPadraoFailure,
    TipoEntregasActions.getTiposEntregasEnderecoFailure,
    TipoEntregasActions.getTipoEntregaFailure,
    (state, { error }): TipoEntregasState => ({
      ...state,
      data: [],
      status: RequestStatus.ERROR,
      error: error.message ?? null,
    }),
  ),
  on(
    TipoEntregasActions.getTipoEntrega,
    TipoEntregasActions.selectTipoEntrega,
    (state, { tipoEntregaId }): TipoEntregasState => ({
      ...state,
      tipoEntregaSelecionadaId: tipoEntregaId,
      horarioSelecionado: null,
    }),
  ),
  on(TipoEntregasActions.selectHorarioTipoEntrega, (state, { horarioTipoEntrega }): TipoEntregasState => ({
    ...state,
    horarioSelecionado: horarioTipoEntrega,
  })),
  on(TipoEntregasActions.getHorariosSuccess, (state, { horarios, tipoEntregaId }) => {
    const { horarios_formatados, horarios_formatados_calendario } = horarios;
    return tipoEntregasAdapter.updateOne(
      {
        id: tipoEntregaId ?? state.tipoEntregaSelecionadaId ?? 0,
        changes: { horarios_formatados, horarios_formatados_calendario },
      },
      { ...state, status: RequestStatus.SUCCESS },
    );
  }),
  on(TipoEntregasActions.getHorariosFailure, (state, { error }): TipoEntregasState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),
);
