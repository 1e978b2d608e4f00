import { createReducer, on } from '@ngrx/store';
import { type Carrinho, type CarrinhoEmOutroCd } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { ADIAMENTOS, OUTRO_CARRINHO } from '@app/state/cart-checkout/carrinho/outro-carrinho';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';

export const carrinhoFeatureKey = 'carrinho';

export interface CarrinhoState extends BaseState<Carrinho | null, string | null> {
  /** Whether `data` is what the customer has; null then means that there is no cart. */
  conhecido: boolean;
  /** False while a visitor's cart, after the login, isn't yet the customer's, nor given up for their own. */
  comparado: boolean;
  /** That has to wait: the store couldn't tell yet, or the customer hasn't chosen. Then their own cart is `data`. */
  adiado: boolean;
  /** The visitor's cart, as it was then. Null while it isn't known. */
  anonimo: Carrinho | null;
  /** Lines of an older cart, between which and the current one the customer has to choose. */
  itensCarrinhoAntigo: ItemCarrinho[] | null;
  /** The customer's cart in another store. */
  carrinhoEmOutroCD: CarrinhoEmOutroCd | null;
}

export const initialCarrinhoState: CarrinhoState = {
  data: null,
  conhecido: false,
  comparado: true,
  adiado: false,
  anonimo: null,
  itensCarrinhoAntigo: null,
  carrinhoEmOutroCD: null,
  status: RequestStatus.PENDING,
  error: null,
};

/** No cart is an answer too: whoever waits for the cart can go on. */
export const semCarrinho: Carrinho = { quantidade: 0, preco: 0, valor_minimo: 0, loja_autonoma: false, itens: [] };

/** An empty one has nothing to compare. */
const compararCom = (state: CarrinhoState, anonimo: Carrinho | null): CarrinhoState =>
  anonimo?.quantidade ? { ...state, anonimo } : { ...state, comparado: true, adiado: false, anonimo: null };

export const carrinhoReducer = createReducer(
  initialCarrinhoState,
  on(
    CarrinhoActions.getCarrinho,
    CarrinhoActions.getAllCarrinho,
    CarrinhoActions.removeCarrinho,
    (state): CarrinhoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(CarrinhoActions.getCarrinhoSuccess, CarrinhoActions.setCarrinho, (state, { carrinho }): CarrinhoState => ({
    ...state,
    data: { ...semCarrinho, ...carrinho },
    conhecido: true,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(CarrinhoActions.getCarrinhoFailure, (state, { error }): CarrinhoState => {
    const outro = carrinhoEmOutroCd(error);
    return {
      ...state,
      conhecido: false,
      status: RequestStatus.ERROR,
      error: error.message ?? null,
      itensCarrinhoAntigo: outro?.itens ?? null,
      carrinhoEmOutroCD: outro,
    };
  }),
  on(
    CarrinhoActions.verificaItensDesativadosFailure,
    CarrinhoActions.removeCarrinhoFailure,
    (state, { error }): CarrinhoState => ({ ...state, status: RequestStatus.ERROR, error: error.message ?? null }),
  ),
  on(CarrinhoActions.setCarrinhoOutroCD, (state, { carrinho }): CarrinhoState => ({
    ...state,
    status: RequestStatus.ERROR,
    itensCarrinhoAntigo: carrinho.itens ?? null,
    carrinhoEmOutroCD: carrinho,
  })),
  on(
    CarrinhoActions.removeCarrinhoSuccess,
    CarrinhoActions.resetCarrinho,
    ({ comparado, adiado, anonimo }): CarrinhoState => ({
      ...initialCarrinhoState,
      ...{ comparado, adiado, anonimo },
      conhecido: true,
    }),
  ),
  on(CarrinhoActions.comecarSemCarrinho, (state): CarrinhoState => ({ ...state, conhecido: true })),
  on(...LOGINS, (state): CarrinhoState => ({
    ...state,
    comparado: false,
    // One that is being read may have changed.
    anonimo: state.conhecido && state.status !== RequestStatus.LOADING ? (state.data ?? semCarrinho) : null,
  })),
  // The choice between two carts is over with it.
  on(...OUTRO_CARRINHO, (state): CarrinhoState => ({
    ...state,
    conhecido: false,
    itensCarrinhoAntigo: null,
    carrinhoEmOutroCD: null,
  })),
  on(ClienteActions.getClienteSuccess, ClienteActions.getClienteFailure, (state): CarrinhoState => {
    if (state.comparado || state.adiado) return state;
    const anonimo = state.data?.quantidade ? state.data : state.anonimo;
    return anonimo ? compararCom(state, anonimo) : { ...state, adiado: true };
  }),
  on(CarrinhoActions.getCarrinhoAnonimoSuccess, (state, { carrinho }) => compararCom(state, carrinho)),
  // A reload may have come before the comparison, which is then put off as well, by the next line.
  on(CarrinhoActions.situacaoCarrinhoSessaoClienteFailure, (state): CarrinhoState => ({ ...state, comparado: false })),
  on(...ADIAMENTOS, (state): CarrinhoState => ({ ...state, adiado: !state.comparado })),
  on(CarrinhoActions.manterCarrinhoAnonimoSuccess, (state): CarrinhoState => ({
    ...state,
    data: state.anonimo ?? state.data,
  })),
  on(
    CarrinhoActions.manterCarrinhoAnonimoSuccess,
    CarrinhoActions.manterCarrinhoClienteSuccess,
    (state): CarrinhoState => ({ ...state, comparado: true, adiado: false, anonimo: null }),
  ),
  // The older cart is the customer's own here, not one in another store.
  on(CarrinhoActions.situacaoCarrinhoSessaoClienteSuccess, (state, { situacao }): CarrinhoState => ({
    ...state,
    comparado: false,
    adiado: false,
    itensCarrinhoAntigo: situacao.itensCarrinhoAntigo,
    carrinhoEmOutroCD: null,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
);
