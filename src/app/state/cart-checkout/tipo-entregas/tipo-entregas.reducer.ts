import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

export const tipoEntregasFeatureKey = 'tipo-entregas';

/** The collection holds what is offered for the address, in the order received, and what was looked up besides. */
export interface TipoEntregasState extends BaseState<TipoEntrega[], string | null>, EntityState<TipoEntrega> {
  /** Delivery; else pick-up. */
  isEntrega: boolean;
  tipoEntregaSelecionadaId: number | null;
  /** Only the selected type's id is known so far. */
  buscandoSelecionada: boolean;
  horarioSelecionado: Horario | null;
  /** The purchase in process that type and slot were last selected for. */
  compraId: number | null;
  tipoEntregaPadrao: TipoEntrega[];
}

export const tipoEntregasAdapter = createEntityAdapter<TipoEntrega>();

export const initialTipoEntregasState: TipoEntregasState = tipoEntregasAdapter.getInitialState({
  data: [],
  isEntrega: true,
  tipoEntregaSelecionadaId: null,
  buscandoSelecionada: false,
  horarioSelecionado: null,
  compraId: null,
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
  on(TipoEntregasActions.resetTiposEntrega, ({ isEntrega }): TipoEntregasState => ({
    ...initialTipoEntregasState,
    isEntrega,
  })),
  on(TipoEntregasActions.resetTiposEntregaSelecionada, (state): TipoEntregasState => ({
    ...state,
    tipoEntregaSelecionadaId: null,
    buscandoSelecionada: false,
    horarioSelecionado: null,
  })),
  on(TipoEntregasActions.setFormaEntrega, (state, { isEntrega }): TipoEntregasState => ({ ...state, isEntrega })),
  on(
    TipoEntregasActions.getTipoEntregaPadrao,
    TipoEntregasActions.getTiposEntregasEndereco,
    TipoEntregasActions.getHorarios,
    (state): TipoEntregasState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(TipoEntregasActions.getTiposEntregasEnderecoSuccess, (state, { tiposEntregas }) =>
    tipoEntregasAdapter.setAll(tiposEntregas, { ...state, status: RequestStatus.SUCCESS }),
  ),
  on(TipoEntregasActions.getTipoEntregaSuccess, (state, { tiposEntregas }) =>
    tipoEntregasAdapter.setMany(tiposEntregas, {
      ...state,
      buscandoSelecionada: false,
      status: RequestStatus.SUCCESS,
    }),
  ),
  on(TipoEntregasActions.getTipoEntregaPagamentoSuccess, (state, { tipoEntregaId, tiposEntregas }) =>
    tiposEntregas.some(({ id }) => id === tipoEntregaId)
      ? tipoEntregasAdapter.setMany(tiposEntregas, state)
      : tipoEntregasAdapter.removeOne(tipoEntregaId, state),
  ),
  on(TipoEntregasActions.getTipoEntregaPadraoSuccess, (state, { tipoEntrega }): TipoEntregasState => ({
    ...state,
    tipoEntregaPadrao: tipoEntrega,
    status: RequestStatus.SUCCESS,
  })),
  on(
    TipoEntregasActions.getTipoEntregaPadraoFailure,
    TipoEntregasActions.getTiposEntregasEnderecoFailure,
    (state, { error }) => semLista(state, error),
  ),
  on(TipoEntregasActions.getTipoEntregaFailure, (state, { error }) =>
    semLista({ ...state, buscandoSelecionada: false }, error),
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
  on(TipoEntregasActions.getTipoEntrega, (state, { compraId }): TipoEntregasState => ({ ...state, compraId })),
  on(CompraEmProcessoActions.criarCompraSuccess, (state, { compra }): TipoEntregasState => ({
    ...state,
    compraId: compra.id,
  })),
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
