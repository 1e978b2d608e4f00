/*
 * Holds the addresses of a customer or a visitor in two lists, and works out the next state for
 * the address actions. A request sets the status to LOADING, and a list or an error that comes
 * back replaces it. Both lists share that one status and error, so `lidos` and `entregaLidos`
 * record for each list by itself whether it was read. No handler changes the old state in place.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Endereco } from '@app/core/models/endereco';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { ID_DO_VISITANTE } from '@app/state/cart-checkout/endereco/id-do-visitante';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';

export const enderecoFeatureKey = 'endereco';

interface EnderecoData {
  enderecos: Endereco[];
  /** The addresses that the supermarket delivers to. For a visitor, a single address that has only a CEP. */
  enderecosEntrega: Endereco[];
  /** True once `enderecos` is read. Null until the store has answered, false after a failure. */
  lidos: boolean | null;
  /** True once `enderecosEntrega` is read. Null until the store has answered, false after a failure. */
  entregaLidos: boolean | null;
  /** The address that the address form shows; null for a new address. */
  enderecoSelecionadoId: number | null;
  /**
   * Set by `selectEndereco` with `paraEntrega`. The next selection without that flag turns it back
   * to false.
   */
  novoParaEntrega: boolean;
  /**
   * Null while no delivery address is chosen. 0 is a valid id here, so compare with null rather
   * than test for truth.
   */
  enderecoEntregaSelecionadoId: number | null;
}

export type EnderecoState = BaseState<EnderecoData, string | null>;

export const initialEnderecoState: EnderecoState = {
  data: {
    enderecos: [],
    enderecosEntrega: [],
    lidos: null,
    entregaLidos: null,
    enderecoSelecionadoId: null,
    novoParaEntrega: false,
    enderecoEntregaSelecionadoId: null,
  },
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Merges `data` into the old data and clears the error. A caller that gives no status reports a
 * success, so a request that is only starting must pass LOADING.
 */
const comDados = (
  state: EnderecoState,
  data: Partial<EnderecoData>,
  status: RequestStatus = RequestStatus.SUCCESS,
): EnderecoState => ({ data: { ...state.data, ...data }, status, error: null });

/**
 * Puts the saved address in the place of the one with the same id. Without a match the list keeps
 * its content, and nothing is appended.
 */
const trocar = (enderecos: Endereco[], salvo: Endereco) =>
  enderecos.map((endereco) => (endereco.id === salvo.id ? salvo : endereco));

/**
 * `createReducer` runs the handlers of one action in the order of their registration. A failed
 * read passes through two of them: the shared one sets ERROR and the message, then the list's own
 * one sets `lidos` or `entregaLidos` to false.
 */
export const enderecoReducer = createReducer(
  initialEnderecoState,
  // Reset the state at a login: the address in it is the visitor's, and the customer's own addresses aren't read yet.
  on(...LOGINS, (): EnderecoState => initialEnderecoState),
  on(EnderecoActions.selectEndereco, (state, { enderecoSelecionadoId, paraEntrega = false }): EnderecoState => ({
    ...state,
    data: {
      ...state.data,
      enderecoSelecionadoId: enderecoSelecionadoId ?? null,
      novoParaEntrega: paraEntrega,
    },
  })),
  on(EnderecoActions.selectEnderecoEntrega, (state, { enderecoEntregaSelecionadoId }): EnderecoState => ({
    ...state,
    data: {
      ...state.data,
      enderecoEntregaSelecionadoId: enderecoEntregaSelecionadoId ?? null,
    },
  })),
  on(EnderecoActions.saveEndereco, EnderecoActions.deleteEndereco, (state): EnderecoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(EnderecoActions.getEnderecos, (state) =>
    comDados(state, { lidos: state.data.lidos || null }, RequestStatus.LOADING),
  ),
  on(EnderecoActions.getEnderecosEntrega, (state) =>
    comDados(state, { entregaLidos: state.data.entregaLidos || null }, RequestStatus.LOADING),
  ),
  on(EnderecoActions.getEnderecosSuccess, (state, { enderecos }) => comDados(state, { enderecos, lidos: true })),
  on(EnderecoActions.getEnderecosEntregaSuccess, (state, { enderecos }) =>
    comDados(state, { enderecosEntrega: enderecos, entregaLidos: true }),
  ),
  on(EnderecoActions.saveEnderecoSuccess, (state, { pedido, endereco }) => {
    const { enderecos, enderecosEntrega } = state.data;
    // A request without an id was for a new address, so the answer goes to the end of `enderecos`.
    // The delivery list isn't extended: a new address is missing there at least until that list is
    // read again.
    return comDados(state, {
      enderecos: pedido.id ? trocar(enderecos, endereco) : [...enderecos, endereco],
      enderecosEntrega: trocar(enderecosEntrega, endereco),
    });
  }),
  on(EnderecoActions.setEnderecoCep, (state, { endereco }) =>
    comDados(state, {
      enderecosEntrega: [{ ...endereco, id: ID_DO_VISITANTE }],
      enderecoEntregaSelecionadoId: ID_DO_VISITANTE,
    }),
  ),
  on(
    EnderecoActions.getEnderecosFailure,
    EnderecoActions.getEnderecosEntregaFailure,
    EnderecoActions.saveEnderecoFailure,
    EnderecoActions.deleteEnderecoFailure,
    (state, { error }): EnderecoState => ({ ...state, status: RequestStatus.ERROR, error: mensagemDoServidor(error) }),
  ),
  on(EnderecoActions.getEnderecosFailure, (state): EnderecoState => ({
    ...state,
    data: { ...state.data, lidos: false },
  })),
  on(EnderecoActions.getEnderecosEntregaFailure, (state): EnderecoState => ({
    ...state,
    data: { ...state.data, entregaLidos: false },
  })),
);
