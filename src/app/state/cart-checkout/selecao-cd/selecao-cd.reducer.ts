/*
 * Keeps the cart changes that wait for a store or a login, and two flags about a confirmation in
 * progress. `reter` adds a change, `abrirEscolha` records where the customer was and counts the
 * opening, and `liberar` or `desistir` removes the whole record. The effects read this state to
 * decide whether to open the choice, send the changes or drop them.
 */
import { createReducer, on } from '@ngrx/store';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { chaveDaMudanca, type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const selecaoCdFeatureKey = 'selecao-cd';

export interface SelecaoCdState {
  /**
   * Null while nothing waits. Its `aberturas` decides what leaving means: from the second opening
   * on, leaving drops the changes even during a confirmation.
   */
  retidas: Retidas | null;
  confirmando: boolean;
  /** True while the cart is being moved to the chosen store. */
  mudando: boolean;
}

export const initialSelecaoCdState: SelecaoCdState = { retidas: null, confirmando: false, mudando: false };

/**
 * A change whose key is already present replaces the earlier one, so only the latest change per
 * key is sent later.
 */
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
      // If earlier changes wait for the login, don't ask for a store: the customer has already chosen one.
      falta: state.retidas?.falta ?? falta,
      mudancas: { ...state.retidas?.mudancas, [chaveDaMudanca(mudanca)]: mudanca },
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
