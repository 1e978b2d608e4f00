import { createReducer, on } from '@ngrx/store';
import { type Carrinho, type CarrinhoEmOutroCd } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { ADIAMENTOS, OUTRO_CARRINHO } from '@app/state/cart-checkout/carrinho/outro-carrinho';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';

export const carrinhoFeatureKey = 'carrinho';

export interface CarrinhoState extends BaseState<Carrinho | null, string | null> {
  /** True if `data` is up to date. If this is true and `data` is null, the customer has no cart. */
  conhecido: boolean;
  /**
   * After a login, the app compares the visitor's cart with the customer's own, and may ask which one to keep.
   * - 'aberta': the app is comparing the carts, or waiting for the customer's choice. In this time it reads no cart
   *   into `data`.
   * - 'adiada': the comparison is put off, because a request has failed or the customer hasn't chosen. The app uses the
   *   customer's own cart, and compares the carts again later.
   * - 'feita': finished, or not needed.
   */
  comparacao: 'feita' | 'aberta' | 'adiada';
  /** The visitor's cart, as it was at the login. Null if it isn't known. */
  anonimo: Carrinho | null;
  /** The lines of an older cart, if the customer has to choose between that cart and the present one. */
  itensCarrinhoAntigo: ItemCarrinho[] | null;
  carrinhoEmOutroCD: CarrinhoEmOutroCd | null;
  /**
   * True after the customer has repeated a purchase, until the cart is read. The products of the cart are then reported
   * to the analytics.
   */
  enviaGa4: boolean;
}

export const initialCarrinhoState: CarrinhoState = {
  data: null,
  conhecido: false,
  comparacao: 'feita',
  anonimo: null,
  itensCarrinhoAntigo: null,
  carrinhoEmOutroCD: null,
  enviaGa4: false,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Stands for an empty cart. Don't use null instead: `carrinho$` never emits null, so code that waits for the cart would
 * wait forever.
 */
export const semCarrinho: Carrinho = { quantidade: 0, preco: 0, valor_minimo: 0, loja_autonoma: false, itens: [] };

export const carrinhoReducer = createReducer(
  initialCarrinhoState,
  on(
    CarrinhoActions.getCarrinho,
    CarrinhoActions.getAllCarrinho,
    CarrinhoActions.removeCarrinho,
    (state): CarrinhoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(CarrinhoActions.getCarrinho, (state, { enviaGa4 }): CarrinhoState => ({
    ...state,
    enviaGa4: state.enviaGa4 || enviaGa4,
  })),
  on(CarrinhoActions.getCarrinhoSuccess, (state, { enviaGa4 }): CarrinhoState => ({
    ...state,
    enviaGa4: state.enviaGa4 && !enviaGa4,
  })),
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
    ({ comparacao, anonimo }): CarrinhoState => ({ ...initialCarrinhoState, comparacao, anonimo, conhecido: true }),
  ),
  on(CarrinhoActions.comecarSemCarrinho, (state): CarrinhoState => ({ ...state, conhecido: true })),

  on(...LOGINS, (state): CarrinhoState => ({
    ...state,
    comparacao: 'aberta',
    // Use null while the cart is being read again: the cart in the state may be out of date.
    anonimo: state.conhecido && state.status !== RequestStatus.LOADING ? (state.data ?? semCarrinho) : null,
  })),
  on(...OUTRO_CARRINHO, (state): CarrinhoState => ({
    ...state,
    conhecido: false,
    itensCarrinhoAntigo: null,
    carrinhoEmOutroCD: null,
  })),
  on(CarrinhoActions.getCarrinhoAnonimoSuccess, (state, { carrinho: anonimo }): CarrinhoState => ({
    ...state,
    anonimo,
    comparacao: anonimo?.quantidade ? 'aberta' : 'feita',
  })),
  // `carrinhoEmOutroCD` must be null here: otherwise the page `/carrinho-antigo` would treat the older cart as a cart
  // of another store.
  on(CarrinhoActions.situacaoCarrinhoSessaoClienteSuccess, (state, { situacao }): CarrinhoState => ({
    ...state,
    comparacao: 'aberta',
    itensCarrinhoAntigo: situacao.itensCarrinhoAntigo,
    carrinhoEmOutroCD: null,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(...ADIAMENTOS, (state): CarrinhoState => ({
    ...state,
    comparacao: state.comparacao === 'feita' ? 'feita' : 'adiada',
  })),
  // A failed comparison has to be repeated later. So set 'adiada' even if `comparacao` is 'feita', which is its value
  // after a reload.
  on(CarrinhoActions.situacaoCarrinhoSessaoClienteFailure, (state): CarrinhoState => ({
    ...state,
    comparacao: 'adiada',
  })),
  on(CarrinhoActions.manterCarrinhoAnonimoSuccess, (state): CarrinhoState => ({
    ...state,
    data: state.anonimo ?? state.data,
  })),
  on(
    CarrinhoActions.manterCarrinhoAnonimoSuccess,
    CarrinhoActions.manterCarrinhoClienteSuccess,
    (state): CarrinhoState => ({ ...state, comparacao: 'feita', anonimo: null }),
  ),
);
