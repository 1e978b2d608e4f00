import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Endereco } from '@app/core/models/endereco';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';

export const enderecoFeatureKey = 'endereco';

/** An address made from a bare CEP has no id of the server's. */
const idDoEndereco = ({ id }: Endereco) => id ?? 0;

export const enderecoAdapter = createEntityAdapter<Endereco>({ selectId: idDoEndereco });

interface EnderecoData {
  enderecos: EntityState<Endereco>;
  /** Those that the branch delivers to. */
  enderecosEntrega: EntityState<Endereco>;
  enderecoSelecionadoId: number | null;
  enderecoEntregaSelecionadoId: number | null;
}

export type EnderecoState = BaseState<EnderecoData, string | null>;

export const initialEnderecoState: EnderecoState = {
  data: {
    enderecos: enderecoAdapter.getInitialState(),
    enderecosEntrega: enderecoAdapter.getInitialState(),
    enderecoSelecionadoId: null,
    enderecoEntregaSelecionadoId: null,
  },
  status: RequestStatus.PENDING,
  error: null,
};

const comDados = (state: EnderecoState, data: Partial<EnderecoData>): EnderecoState => ({
  data: { ...state.data, ...data },
  status: RequestStatus.SUCCESS,
  error: null,
});

export const enderecoReducer = createReducer(
  initialEnderecoState,
  on(EnderecoActions.selectEndereco, (state, { enderecoSelecionadoId }): EnderecoState => ({
    ...state,
    data: { ...state.data, enderecoSelecionadoId: enderecoSelecionadoId ?? null },
  })),
  on(EnderecoActions.selectEnderecoEntrega, (state, { enderecoEntregaSelecionadoId }): EnderecoState => ({
    ...state,
    data: { ...state.data, enderecoEntregaSelecionadoId: enderecoEntregaSelecionadoId ?? null },
  })),
  on(
    EnderecoActions.getEnderecos,
    EnderecoActions.getEnderecosEntrega,
    EnderecoActions.saveEndereco,
    EnderecoActions.deleteEndereco,
    (state): EnderecoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(EnderecoActions.getEnderecosSuccess, (state, { enderecos }) =>
    comDados(state, { enderecos: enderecoAdapter.setAll(enderecos, state.data.enderecos) }),
  ),
  on(EnderecoActions.getEnderecosEntregaSuccess, (state, { enderecos }) =>
    comDados(state, { enderecosEntrega: enderecoAdapter.setAll(enderecos, state.data.enderecosEntrega) }),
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
);
