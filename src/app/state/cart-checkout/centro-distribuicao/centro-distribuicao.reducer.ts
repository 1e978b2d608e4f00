/*
 * Keeps the selected store, whether the customer has confirmed it, and the list of pick-up stores,
 * next to one status and one error that the different requests share. Successful answers go
 * through one helper, which merges their part into the data and clears the error. Failures keep
 * the selected store, so the app can go on with it.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CentroDistribuicaoActions as Actions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';

export const centroDistribuicaoFeatureKey = 'centro-distribuicao';

export interface CentrosDistribuicao {
  /** The stores where customers can pick up their purchases. */
  cds: CentroDistribuicao[];
  /**
   * Null until a first store has been read.
   */
  cdSelecionado: CentroDistribuicao | null;
  /** False while `cdSelecionado` is only the app's suggestion; true once the customer has chosen or confirmed it. */
  cdConfirmado: boolean;
  /**
   * Comes with the branch, so it says nothing about the store in `cdSelecionado`.
   */
  possuiLojaAutonoma: boolean;
  /**
   * The id of the store that the cart is being moved to. Isn't reset after a failure, because the cart may have been
   * moved nevertheless.
   */
  destino: number | null;
}

export type CentroDistribuicaoState = BaseState<CentrosDistribuicao, string | null>;

export const initialCentroDistribuicaoState: CentroDistribuicaoState = {
  data: { cds: [], cdSelecionado: null, cdConfirmado: false, possuiLojaAutonoma: false, destino: null },
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Merges just the fields passed in: `{ cds }` keeps the selected store, and `cdSelecionado`
 * without `cdConfirmado` keeps the earlier confirmation.
 */
const answered = (state: CentroDistribuicaoState, data: Partial<CentrosDistribuicao>): CentroDistribuicaoState => ({
  data: { ...state.data, ...data },
  status: RequestStatus.SUCCESS,
  error: null,
});

/**
 * `'novoCd' in pedido` tells a move from a request for the pick-up list. Example: with store 1
 * selected, `migrarCd` to store 2 sets `destino` to 2 while store 1 stays selected.
 * `migrarCdSuccess` then selects store 2 and resets `destino`; `migrarCdFailure` leaves store 1
 * selected and `destino` at 2.
 */
export const centroDistribuicaoReducer = createReducer(
  initialCentroDistribuicaoState,
  on(Actions.getCdsRetirada, Actions.migrarCd, (state, pedido): CentroDistribuicaoState => ({
    data: 'novoCd' in pedido ? { ...state.data, destino: pedido.novoCd.id } : state.data,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(Actions.getCdPorIdSuccess, Actions.setCdDoCarrinhoSuccess, (state, { cd }) =>
    answered(state, { cdSelecionado: cd, destino: null }),
  ),
  on(Actions.migrarCdSuccess, Actions.setCdSelecionado, (state, { cd }) =>
    answered(state, { cdSelecionado: cd, cdConfirmado: true, destino: null }),
  ),
  on(Actions.getCdsRetiradaSuccess, (state, { cds }) => answered(state, { cds })),
  on(Actions.getCdsRetiradaFailure, (state, { error }): CentroDistribuicaoState => ({
    data: { ...state.data, cds: [] },
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(
    Actions.getCdPorIdFailure,
    Actions.setCdDoCarrinhoFailure,
    Actions.migrarCdFailure,
    (state, { error }): CentroDistribuicaoState => ({
      ...state,
      status: RequestStatus.ERROR,
      error: mensagemDoServidor(error),
    }),
  ),
  on(Actions.confirmarCd, (state): CentroDistribuicaoState => ({
    ...state,
    data: { ...state.data, cdConfirmado: true },
  })),
  on(
    FilialActions.getFilialPorLumetraFilialIdSuccess,
    (state, { possui_loja_autonoma: possuiLojaAutonoma }): CentroDistribuicaoState => ({
      ...state,
      data: { ...state.data, possuiLojaAutonoma: Boolean(possuiLojaAutonoma) },
    }),
  ),
);
