import { createReducer, on } from '@ngrx/store';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { chaveDe, type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const selecaoCdFeatureKey = 'selecao-cd';

export interface SelecaoCdState {
  /** The changes of the cart that wait for the customer; null if there are none. */
  retidas: Retidas | null;
  /** The customer has confirmed a choice, and what that leads to isn't known yet. */
  confirmando: boolean;
  /** The cart is on its way to the store that was chosen. */
  mudando: boolean;
}

export const initialSelecaoCdState: SelecaoCdState = { retidas: null, confirmando: false, mudando: false };

export const selecaoCdReducer = createReducer(
  initialSelecaoCdState,
  on(SelecaoCdActions.initState, (_, { guardadas }): SelecaoCdState => ({
    ...initialSelecaoCdState,
    retidas: guardadas,
  })),
  on(SelecaoCdActions.reter, (state, { mudanca, falta }): SelecaoCdState => ({
    ...state,
    retidas: {
      ...(state.retidas ?? { origem: '/', aberturas: 0 }),
      // A customer on the way to the login has chosen a store already.
      falta: state.retidas?.falta ?? falta,
      mudancas: { ...state.retidas?.mudancas, [chaveDe(mudanca)]: mudanca },
    },
  })),
  on(SelecaoCdActions.abrirEscolha, (state, { origem }): SelecaoCdState => ({
    ...state,
    retidas: state.retidas && { ...state.retidas, origem, aberturas: state.retidas.aberturas + 1 },
    confirmando: false,
  })),
  on(SelecaoCdActions.confirmarEscolha, (state, { confirmando }): SelecaoCdState => ({ ...state, confirmando })),
  on(SelecaoCdActions.liberar, SelecaoCdActions.desistir, (state): SelecaoCdState => ({ ...state, retidas: null })),
  on(CentroDistribuicaoActions.migrarCd, (state): SelecaoCdState => ({ ...state, mudando: true })),
  on(CentroDistribuicaoActions.migrarCdSuccess, CentroDistribuicaoActions.migrarCdFailure, (state): SelecaoCdState => ({
    ...state,
    mudando: false,
  })),
);
