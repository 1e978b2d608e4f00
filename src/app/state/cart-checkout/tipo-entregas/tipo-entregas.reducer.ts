import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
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
  /** Only the selected type's id is known so far. */
  buscandoSelecionada: boolean;
  horarioSelecionado: Horario | null;
  tipoEntregaPadrao: TipoEntrega[];
}

export const tipoEntregasAdapter = createEntityAdapter<TipoEntrega>();

export const initialTipoEntregasState: TipoEntregasState = tipoEntregasAdapter.getInitialState({
  data: [],
  isEntrega: true,
  tipoEntregaSelecionadaId: null,
  buscandoSelecionada: false,
  horarioSelecionado: null,
  tipoEntregaPadrao: [],
  status: RequestStatus.PENDING,
  error: null,
});

const semLista = (state: TipoEntregasState, { message }: ApiError): TipoEntregasState => ({
  ...state,
  data: [],
  status: RequestStatus.ERROR,
  error: message ?? null,
});

export const tipoEntregasReducer = createReducer(
  initialTipoEntregasState,
  on(TipoEntregasActions.resetTiposEntrega, () => initialTipoEntregasState),
  on(TipoEntregasActions.resetTiposEntregaSelecionada, (state): TipoEntregasState => ({
    ...state,
    tipoEntregaSelecionadaId: null,
    buscandoSelecionada: false,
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
  on(TipoEntregasActions.getTipoEntregaSuccess, (state): TipoEntregasState => ({
    ...state,
    buscandoSelecionada: false,
  })),
  on(TipoEntregasActions.getTipoEntregaPadraoSuccess, (state, { tipoEntrega }): TipoEntregasState => ({
    ...state,
    tipoEntregaPadrao: tipoEntrega,
    status: RequestStatus.SUCCESS,
  })),
  on(
    TipoEntregasActions.getFretesPorCepFailure,
    TipoEntregasActions.getTipoEntregaPadraoFailure,
    TipoEntregasActions.getTipoEntregaFailure,
    (state, { error }) => semLista(state, error),
  ),
  on(TipoEntregasActions.getTiposEntregasEnderecoFailure, (state, { error, semResposta }) =>
    semResposta ? state : semLista(state, error),
  ),
  on(
    TipoEntregasActions.getTipoEntrega,
    TipoEntregasActions.selectTipoEntrega,
    (state, { type, tipoEntregaId }): TipoEntregasState => ({
      ...state,
      tipoEntregaSelecionadaId: tipoEntregaId,
      buscandoSelecionada: type === TipoEntregasActions.getTipoEntrega.type && !state.entities[tipoEntregaId],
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
