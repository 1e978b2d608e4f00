import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Endereco } from '@app/core/models/endereco';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { ID_DO_VISITANTE } from '@app/state/cart-checkout/endereco/id-do-visitante';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';

export const enderecoFeatureKey = 'endereco';

const idDoEndereco = ({ id }: Endereco) => id ?? ID_DO_VISITANTE;

export const enderecoAdapter = createEntityAdapter<Endereco>({ selectId: idDoEndereco });

interface EnderecoData {
  enderecos: EntityState<Endereco>;
  /** Those that the branch delivers to. */
  enderecosEntrega: EntityState<Endereco>;
  enderecoSelecionadoId: number | null;
  enderecoEntregaSelecionadoId: number | null;
  /** Whether each list is what the customer has: null until that is known, false where it couldn't be read. */
  lidos: boolean | null;
  entregaLidos: boolean | null;
  /** The address that is being added will be the one that purchases go to. */
  novoParaEntrega: boolean;
}

export type EnderecoState = BaseState<EnderecoData, string | null>;

export const initialEnderecoState: EnderecoState = {
  data: {
    enderecos: enderecoAdapter.getInitialState(),
    enderecosEntrega: enderecoAdapter.getInitialState(),
    enderecoSelecionadoId: null,
    enderecoEntregaSelecionadoId: null,
    lidos: null,
    entregaLidos: null,
    novoParaEntrega: false,
  },
  status: RequestStatus.PENDING,
  error: null,
};

const comDados = (
  state: EnderecoState,
  data: Partial<EnderecoData>,
  status: RequestStatus = RequestStatus.SUCCESS,
): EnderecoState => ({ data: { ...state.data, ...data }, status, error: null });

export const enderecoReducer = createReducer(
  initialEnderecoState,
  // Nothing of the visitor's is the customer's, not even that there are no addresses.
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
  on(EnderecoActions.getEnderecosSuccess, (state, { enderecos }) =>
    comDados(state, { enderecos: enderecoAdapter.setAll(enderecos, state.data.enderecos), lidos: true }),
  ),
  on(EnderecoActions.getEnderecosEntregaSuccess, (state, { enderecos }) =>
    comDados(state, {
      enderecosEntrega: enderecoAdapter.setAll(enderecos, state.data.enderecosEntrega),
      entregaLidos: true,
    }),
  ),
  on(EnderecoActions.saveEnderecoSuccess, (state, { endereco }) =>
    comDados(state, { enderecos: enderecoAdapter.setOne(endereco, state.data.enderecos) }),
  ),
  on(EnderecoActions.setEnderecoCep, (state, { endereco }) =>
    comDados(state, {
      enderecosEntrega: enderecoAdapter.setOne(endereco, state.data.enderecosEntrega),
      enderecoEntregaSelecionadoId: idDoEndereco(endereco),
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
