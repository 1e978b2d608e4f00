/*
 * Keeps the delivery types on offer, the customer's choice and the status of the requests, and
 * computes the next state for each action. The types on offer are an entity collection, while the
 * selected type is a separate copy, so it remains when the list can't be read or lacks it. Answers
 * that carry a type's id are compared with the current selection, because the customer may have
 * chosen another type before they arrive.
 */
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

/**
 * These fields are grouped so that `SEM_ESCOLHA` can reset them together.
 */
interface Escolha {
  tipoEntregaSelecionadaId: number | null;
  /**
   * Null if no delivery type is selected, or if only the type's id is known, e.g. after a reload with an open purchase.
   */
  tipoEntregaSelecionada: TipoEntrega | null;
  /**
   * Set only by `getTipoEntrega`. The repeated check through `getTipoEntregaPagamento` leaves it
   * false, so that check doesn't look like a first read.
   */
  buscandoSelecionada: boolean;
  horarioSelecionado: Horario | null;
}

/** `entities` holds the delivery types that the store offers for the delivery address. */
export interface TipoEntregasState extends BaseState<TipoEntrega[], string | null>, EntityState<TipoEntrega>, Escolha {
  /**
   * Outlives `resetTiposEntrega`, which resets everything else.
   */
  isEntrega: boolean;
  tipoEntregaPadrao: TipoEntrega[];
  /**
   * Stays true while the list is read again, until a success or a reset.
   */
  tiposNaoLidos: boolean;
  /**
   * Also cleared when a type is selected, since the failure concerned the earlier selection.
   */
  horariosNaoLidos: boolean;
}

/**
 * Uses `id` as the key and has no sort function, so the types keep the order in which the store
 * sends them.
 */
export const tipoEntregasAdapter = createEntityAdapter<TipoEntrega>();

/**
 * Clears the time slot together with the type, because a slot is valid only for the type it was
 * chosen from.
 */
const SEM_ESCOLHA: Escolha = {
  tipoEntregaSelecionadaId: null,
  tipoEntregaSelecionada: null,
  buscandoSelecionada: false,
  horarioSelecionado: null,
};

export const initialTipoEntregasState: TipoEntregasState = tipoEntregasAdapter.getInitialState({
  ...SEM_ESCOLHA,
  data: [],
  isEntrega: true,
  tipoEntregaPadrao: [],
  tiposNaoLidos: false,
  horariosNaoLidos: false,
  status: RequestStatus.PENDING,
  error: null,
});

/**
 * True if the time slots of this delivery type still have to be read. `horarios_formatados` is an empty list if they
 * aren't read yet, and undefined if the type has no time slots.
 */
export const faltamHorarios = ({ horarios_formatados }: TipoEntrega): boolean => horarios_formatados?.length === 0;

/** Returns the new data of the selected delivery type. Keeps its old time slots if the new data have none. */
const atualizarSelecionado = ({ tipoEntregaSelecionada: antes }: Escolha, tipos: TipoEntrega[]): TipoEntrega | null => {
  const agora = tipos.find(({ id }) => id === antes?.id);
  // A type that is missing from the new list stays selected. Only the answer to a request for that
  // type by its id can remove it.
  if (!antes || !agora) return antes;
  // If the old data have 3 slots and the new list of slots is empty, the 3 slots stay. If the new
  // data have no such list at all, the type has no slots, and the old ones go.
  return faltamHorarios(agora)
    ? { ...agora, ...pick(antes, ['horarios_formatados', 'horarios_formatados_calendario']) }
    : agora;
};

/**
 * Looks in the list first, then at the current selection, which may be absent from the list. Gives
 * null for an id found in neither, so that the data of another type never appear under the new id.
 */
const conhecido = ({ entities, tipoEntregaSelecionada: antes }: TipoEntregasState, id: number): TipoEntrega | null =>
  entities[id] ?? (antes?.id === id ? antes : null);

/**
 * Keeps the data already read, and changes only the status and the message.
 */
const comErro = (state: TipoEntregasState, { message }: ApiError): TipoEntregasState => ({
  ...state,
  status: RequestStatus.ERROR,
  error: message ?? null,
});

/**
 * The requests share one status, so it describes the latest change and not a particular request.
 */
export const tipoEntregasReducer = createReducer(
  initialTipoEntregasState,
  on(TipoEntregasActions.setFormaEntrega, (state, { isEntrega }): TipoEntregasState => ({ ...state, isEntrega })),

  on(TipoEntregasActions.resetTiposEntrega, ({ isEntrega }): TipoEntregasState => ({
    ...initialTipoEntregasState,
    isEntrega,
  })),
  on(
    TipoEntregasActions.getTipoEntregaPadrao,
    TipoEntregasActions.getTiposEntregasEndereco,
    TipoEntregasActions.getHorarios,
    (state): TipoEntregasState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(TipoEntregasActions.getTiposEntregasEnderecoSuccess, (state, { tiposEntregas }) =>
    tipoEntregasAdapter.setAll(tiposEntregas, {
      ...state,
      tipoEntregaSelecionada: atualizarSelecionado(state, tiposEntregas),
      tiposNaoLidos: false,
      status: RequestStatus.SUCCESS,
    }),
  ),
  // Remove the delivery types that were read before: they may belong to another address.
  on(TipoEntregasActions.getTiposEntregasEnderecoFailure, (state, { error }) =>
    tipoEntregasAdapter.removeAll({ ...comErro(state, error), tiposNaoLidos: true }),
  ),
  on(TipoEntregasActions.getTipoEntregaPadraoSuccess, (state, { tipoEntrega }): TipoEntregasState => ({
    ...state,
    tipoEntregaPadrao: tipoEntrega,
    status: RequestStatus.SUCCESS,
  })),
  on(TipoEntregasActions.getTipoEntregaPadraoFailure, (state, { error }) => comErro(state, error)),

  on(TipoEntregasActions.resetTiposEntregaSelecionada, (state): TipoEntregasState => ({ ...state, ...SEM_ESCOLHA })),
  on(TipoEntregasActions.selectTipoEntrega, (state, { tipoEntregaId }): TipoEntregasState => ({
    ...state,
    ...SEM_ESCOLHA,
    tipoEntregaSelecionadaId: tipoEntregaId,
    tipoEntregaSelecionada: conhecido(state, tipoEntregaId),
    horariosNaoLidos: false,
  })),
  on(TipoEntregasActions.getHorariosSuccess, (state, { horarios, tipoEntregaId }): TipoEntregasState => {
    // Slots that arrive for type 4 after type 9 was selected change nothing in the selected type.
    // Matching slots go into the selected copy only, not into `entities`.
    const { tipoEntregaSelecionada: tipo } = state;
    return {
      ...state,
      tipoEntregaSelecionada: tipo?.id === tipoEntregaId ? { ...tipo, ...horarios } : tipo,
      horariosNaoLidos: false,
      status: RequestStatus.SUCCESS,
    };
  }),
  on(TipoEntregasActions.getHorariosFailure, (state, { error }): TipoEntregasState => ({
    ...comErro(state, error),
    horariosNaoLidos: true,
  })),
  on(TipoEntregasActions.selectHorarioTipoEntrega, (state, { horarioTipoEntrega }): TipoEntregasState => ({
    ...state,
    horarioSelecionado: horarioTipoEntrega,
  })),

  on(TipoEntregasActions.getTipoEntrega, (state, { tipoEntregaId, horario }): TipoEntregasState => ({
    ...state,
    tipoEntregaSelecionadaId: tipoEntregaId,
    tipoEntregaSelecionada: conhecido(state, tipoEntregaId),
    buscandoSelecionada: true,
    horarioSelecionado: horario,
  })),
  on(CompraEmProcessoActions.criarCompraSuccess, (state, { compra }): TipoEntregasState => {
    // In an autonomous store the purchase brings its own delivery type, which replaces any earlier
    // choice and has no time slot. Other purchases keep what the customer chose.
    const { loja_autonoma: isLojaAutonoma, tipo_entrega: tipo } = compra;
    return isLojaAutonoma
      ? { ...state, ...SEM_ESCOLHA, tipoEntregaSelecionadaId: tipo.id, tipoEntregaSelecionada: tipo }
      : state;
  }),

  on(TipoEntregasActions.getTipoEntregaPagamentoSuccess, (state, { tipoEntregaId, tiposEntregas }) => {
    // The customer has selected another type since the request, so this answer must not overwrite
    // it.
    if (tipoEntregaId !== state.tipoEntregaSelecionadaId) return state;
    const [tipo = null] = tiposEntregas;
    const { horarioSelecionado: horario } = state;
    // A type that is no longer offered also leaves the list, so it can't be selected from there
    // again. `updateOne` changes an existing entry only, and adds nothing if the list lacks the
    // type.
    const oferecidos = tipo
      ? tipoEntregasAdapter.updateOne({ id: tipoEntregaId, changes: tipo }, state)
      : tipoEntregasAdapter.removeOne(tipoEntregaId, state);
    // A slot that is missing from the new data stays selected on purpose: `conferirHorario` reads
    // it after this step and finds that its key is no longer among the free slots.
    return {
      ...oferecidos,
      tipoEntregaSelecionada: tipo,
      buscandoSelecionada: false,
      // Replace the selected time slot by the new data: the slot's text may have changed from "Amanhã" to "Hoje".
      horarioSelecionado: tipo?.horarios_formatados?.find(({ key }) => key === horario?.key) ?? horario,
    };
  }),
  on(TipoEntregasActions.getTipoEntregaPagamentoFailure, (state): TipoEntregasState => ({
    ...state,
    buscandoSelecionada: false,
  })),
);
