/*
 * Keeps the saved cards, the selected card's id and the state of the last read. Cards from an
 * earlier read stay in place while a new one runs and also if it fails; only a success replaces
 * them.
 */
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CartaoActions } from '@app/state/cart-checkout/cartoes/cartao.actions';

export const cartaoFeatureKey = 'cartao';

/** `status` tells whether the saved cards are being read: deleting a card doesn't change it. */
export interface CartaoState extends BaseState<EntityState<CartaoSalvo>, string | null> {
  /**
   * Null if no card is selected. The action may also carry undefined, which the reducer turns into
   * null.
   */
  cartaoSelecionadoId: number | null;
  /**
   * True if the saved cards couldn't be read. Stays false if the store refuses the request: such a store doesn't save
   * cards.
   */
  naoLidos: boolean;
}

/**
 * Uses the default key, so each card is stored under its `id`, the same value that a deletion
 * passes to `removeOne`.
 */
export const cartaoAdapter = createEntityAdapter<CartaoSalvo>();

export const initialCartaoState: CartaoState = {
  data: cartaoAdapter.getInitialState(),
  cartaoSelecionadoId: null,
  naoLidos: false,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * `setAll` replaces the whole list, so a card that is missing from the new answer disappears. A
 * failed deletion has no case here: the card stays listed, and `error` keeps telling only about
 * the read.
 */
export const cartaoReducer = createReducer(
  initialCartaoState,
  on(CartaoActions.getCartoes, (state): CartaoState => ({
    ...state,
    naoLidos: false,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(CartaoActions.getCartoesSuccess, (state, { cartoes }): CartaoState => ({
    ...state,
    naoLidos: false,
    status: RequestStatus.SUCCESS,
    data: cartaoAdapter.setAll(cartoes, state.data),
  })),
  on(CartaoActions.getCartoesFailure, (state, { error }): CartaoState => ({
    ...state,
    naoLidos: isIncerta(error),
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(CartaoActions.deletarCartaoSuccess, (state, { id }): CartaoState => ({
    ...state,
    data: cartaoAdapter.removeOne(id, state.data),
  })),
  on(CartaoActions.setCartaoSelecionado, (state, { cartaoId }): CartaoState => ({
    ...state,
    cartaoSelecionadoId: cartaoId ?? null,
  })),
);
