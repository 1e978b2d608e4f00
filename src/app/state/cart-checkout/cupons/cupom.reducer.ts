/*
 * Keeps one coupon list, the customer's selection and the status of the latest read. Starting a
 * read empties the list but keeps the selection, and a failure leaves the list empty.
 */
import { createReducer, on } from '@ngrx/store';
import { type Cupom } from '@app/core/models/cupom';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CupomActions } from '@app/state/cart-checkout/cupons/cupom.actions';

export const cupomFeatureKey = 'cupom';

/**
 * `selecionados` holds whole coupons, not ids, so the total can be computed without the list.
 */
export interface CupomState extends BaseState<Cupom[], string | null> {
  selecionados: Cupom[];
}

export const initialCupomState: CupomState = {
  data: [],
  selecionados: [],
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * `getCuponsDisponiveisSuccess` passes through two handlers in the order written: the first stores
 * the list, the second trims the selection. With coupons 1 and 2 selected and an answer of 2 and
 * 3, only 2 stays selected. `getCuponsSuccess` doesn't touch the selection.
 */
export const cupomReducer = createReducer(
  initialCupomState,
  on(CupomActions.getCupons, CupomActions.getCuponsDisponiveis, (state): CupomState => ({
    ...state,
    data: [],
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(CupomActions.getCuponsSuccess, CupomActions.getCuponsDisponiveisSuccess, (state, { meusCupons }): CupomState => ({
    ...state,
    data: [...meusCupons],
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  // Deselect coupons that are no longer available: the page doesn't list them, so the customer couldn't deselect them.
  on(CupomActions.getCuponsDisponiveisSuccess, (state, { meusCupons }): CupomState => ({
    ...state,
    selecionados: state.selecionados.filter(({ id }) => meusCupons.some((cupom) => cupom.id === id)),
  })),
  on(CupomActions.getCuponsFailure, CupomActions.getCuponsDisponiveisFailure, (state, { error }): CupomState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),
  on(CupomActions.setCuponsSelecionados, (state, { selecionados }): CupomState => ({ ...state, selecionados })),
  on(CupomActions.removerCupomSelecionado, (state, { cupom }): CupomState => ({
    ...state,
    selecionados: state.selecionados.filter(({ id }) => id !== cupom.id),
  })),
  on(CupomActions.resetCupons, () => initialCupomState),
);
