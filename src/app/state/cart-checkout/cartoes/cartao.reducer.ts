import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CartaoActions } from '@app/state/cart-checkout/cartoes/cartao.actions';

export const cartaoFeatureKey = 'cartao';

export interface CartaoState extends BaseState<EntityState<CartaoSalvo>, string | null> {
  cartaoSelecionadoId: number | null;
  /** They couldn't be read: having none would be a guess. */
  naoLidos: boolean;
}

/** In the order received. */
export const cartaoAdapter = createEntityAdapter<CartaoSalvo>();

export const initialCartaoState: CartaoState = {
  data: cartaoAdapter.getInitialState(),
  cartaoSelecionadoId: null,
  naoLidos: false,
  status: RequestStatus.PENDING,
  error: null,
};

const SUCESSO = { status: RequestStatus.SUCCESS, error: null } as const;

export const cartaoReducer = createReducer(
  initialCartaoState,
  on(CartaoActions.getCartoes, CartaoActions.deletarCartao, (state): CartaoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(CartaoActions.getCartoesSuccess, (state, { cartoes }): CartaoState => ({
    ...state,
    ...SUCESSO,
    naoLidos: false,
    data: cartaoAdapter.setAll(cartoes, state.data),
  })),
  on(CartaoActions.deletarCartaoSuccess, (state, { id }): CartaoState => ({
    ...state,
    ...SUCESSO,
    data: cartaoAdapter.removeOne(id, state.data),
  })),
  on(CartaoActions.getCartoesFailure, CartaoActions.deletarCartaoFailure, (state, { type, error }): CartaoState => ({
    ...state,
    naoLidos: type === CartaoActions.getCartoesFailure.type ? isIncerta(error) : state.naoLidos,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(CartaoActions.setCartaoSelecionado, (state, { cartaoId }): CartaoState => ({
    ...state,
    ...SUCESSO,
    cartaoSelecionadoId: cartaoId ?? null,
  })),
);
