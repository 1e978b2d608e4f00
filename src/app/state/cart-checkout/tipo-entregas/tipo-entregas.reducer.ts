import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { pick } from 'es-toolkit';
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
  /** Of the selected type only the id is known so far, or all but its slots. */
  buscandoSelecionada: boolean;
  /** The type whose slots are older than the list. */
  comHorariosDeAntesId: number | null;
  horarioSelecionado: Horario | null;
  /** The purchase in process that type and slot were last selected for. */
  compraId: number | null;
  tipoEntregaPadrao: TipoEntrega[];
  /** What is offered couldn't be read, or the selected type's slots: having none would be a guess. */
  naoLidos: { tipos: boolean; horarios: boolean };
}

export const tipoEntregasAdapter = createEntityAdapter<TipoEntrega>();

export const initialTipoEntregasState: TipoEntregasState = tipoEntregasAdapter.getInitialState({
  data: [],
  isEntrega: true,
  tipoEntregaSelecionadaId: null,
  buscandoSelecionada: false,
  comHorariosDeAntesId: null,
  horarioSelecionado: null,
  compraId: null,
  tipoEntregaPadrao: [],
  naoLidos: { tipos: false, horarios: false },
  status: RequestStatus.PENDING,
  error: null,
});

/** An empty list of slots waits to be filled; a type without the list has none. */
export const faltamHorarios = ({ horarios_formatados }: TipoEntrega): boolean => horarios_formatados?.length === 0;

/**
 * A list leaves out slots that have a call of their own. The selected type keeps those at hand, for the chosen one is
 * among them; whoever selects it once more has them read anew.
 */
const listar = (state: TipoEntregasState, tiposEntregas: TipoEntrega[]): TipoEntregasState => {
  const antes = state.entities[state.tipoEntregaSelecionadaId ?? 0];
  const agora = tiposEntregas.find(({ id }) => id === antes?.id);
  const naoLidos = { ...state.naoLidos, tipos: false };
  const lista = { ...state, naoLidos, comHorariosDeAntesId: null, status: RequestStatus.SUCCESS };
  if (!antes?.horarios_formatados?.length || !agora || !faltamHorarios(agora)) {
    return tipoEntregasAdapter.setAll(tiposEntregas, lista);
  }
  const comHorarios = { ...agora, ...pick(antes, ['horarios_formatados', 'horarios_formatados_calendario']) };
  return tipoEntregasAdapter.setAll(
    tiposEntregas.map((tipo) => (tipo === agora ? comHorarios : tipo)),
    { ...lista, comHorariosDeAntesId: agora.id },
  );
};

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
  on(TipoEntregasActions.getTiposEntregasEnderecoSuccess, (state, { tiposEntregas }) => listar(state, tiposEntregas)),
  on(TipoEntregasActions.getTipoEntregaSuccess, (state, { tiposEntregas }) =>
    tipoEntregasAdapter.setMany(tiposEntregas, {
      ...state,
      buscandoSelecionada: false,
      comHorariosDeAntesId: null,
      status: RequestStatus.SUCCESS,
    }),
  ),
  on(TipoEntregasActions.getTipoEntregaPagamentoSuccess, (state, { tipoEntregaId, tiposEntregas }) =>
    tiposEntregas.some(({ id }) => id === tipoEntregaId)
      ? tipoEntregasAdapter.setMany(tiposEntregas, { ...state, comHorariosDeAntesId: null })
      : tipoEntregasAdapter.removeOne(tipoEntregaId, state),
  ),
  on(TipoEntregasActions.getTipoEntregaPadraoSuccess, (state, { tipoEntrega }): TipoEntregasState => ({
    ...state,
    tipoEntregaPadrao: tipoEntrega,
    status: RequestStatus.SUCCESS,
  })),
  on(TipoEntregasActions.getTipoEntregaPadraoFailure, (state, { error }) => semLista(state, error)),
  // The others may be of the address before.
  on(TipoEntregasActions.getTiposEntregasEnderecoFailure, (state, { error }) =>
    tipoEntregasAdapter.removeMany(({ id }) => id !== state.tipoEntregaSelecionadaId, {
      ...semLista(state, error),
      naoLidos: { ...state.naoLidos, tipos: true },
    }),
  ),
  on(TipoEntregasActions.getTipoEntregaFailure, (state, { error }) =>
    semLista({ ...state, buscandoSelecionada: false }, error),
  ),
  on(TipoEntregasActions.getTipoEntrega, (state, { tipoEntregaId, compraId }): TipoEntregasState => {
    const tipo = state.entities[tipoEntregaId];
    return {
      ...state,
      tipoEntregaSelecionadaId: tipoEntregaId,
      buscandoSelecionada: !tipo || faltamHorarios(tipo),
      horarioSelecionado: null,
      compraId,
    };
  }),
  on(TipoEntregasActions.selectTipoEntrega, (state, { tipoEntregaId }) =>
    tipoEntregasAdapter.updateOne(
      { id: state.comHorariosDeAntesId ?? 0, changes: { horarios_formatados: [] } },
      {
        ...state,
        tipoEntregaSelecionadaId: tipoEntregaId,
        buscandoSelecionada: false,
        comHorariosDeAntesId: null,
        horarioSelecionado: null,
      },
    ),
  ),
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
      { ...state, naoLidos: { ...state.naoLidos, horarios: false }, status: RequestStatus.SUCCESS },
    );
  }),
  on(TipoEntregasActions.getHorariosFailure, (state, { error }): TipoEntregasState => ({
    ...state,
    naoLidos: { ...state.naoLidos, horarios: true },
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),
);
