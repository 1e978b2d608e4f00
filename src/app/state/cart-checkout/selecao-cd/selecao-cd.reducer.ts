import { type Action, createReducer, on } from '@ngrx/store';
import { abrePagina } from '@app/state/base/router.selectors';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const selecaoCdFeatureKey = 'selecao-cd';

/** The choice, and the pages where an address is entered for it. */
const NA_ESCOLHA = /^\/(entrega-retirada|minha-conta\/endereco)(\/|\?|$)/;

export interface SelecaoCdState {
  /** Changes of the cart may go on; null until that is known. */
  permitirAtualizarItemCarrinho: boolean | null;
  /** Those that wait for the choice they have asked for. Whoever leaves that has dropped them. */
  retidas: Readonly<Record<string, Action>>;
  /** Where the customer was when the first of them was made. */
  origem: string | null;
  naEscolha: boolean;
  /** The customer has chosen, and the cart is on its way: leaving is no end then. */
  mudando: boolean;
}

const semRetidas = { retidas: {}, origem: null };

export const initialSelecaoCdState: SelecaoCdState = {
  ...semRetidas,
  permitirAtualizarItemCarrinho: null,
  naEscolha: false,
  mudando: false,
};

export const selecaoCdReducer = createReducer(
  initialSelecaoCdState,
  on(SelecaoCdActions.initState, () => initialSelecaoCdState),
  on(SelecaoCdActions.permitirAtualizarItemCarrinho, (state, { permitirAtualizarItemCarrinho }): SelecaoCdState => ({
    ...state,
    permitirAtualizarItemCarrinho,
  })),
  on(SelecaoCdActions.reter, (state, { chave, mudanca, origem }): SelecaoCdState => ({
    ...state,
    origem: state.origem ?? origem,
    retidas: { ...state.retidas, [chave]: mudanca },
  })),
  on(SelecaoCdActions.soltar, (state): SelecaoCdState => ({ ...state, ...semRetidas })),
  on(abrePagina, (state, { url }): SelecaoCdState => {
    const naEscolha = NA_ESCOLHA.test(url);
    return { ...state, ...(!naEscolha && !state.mudando && semRetidas), naEscolha };
  }),
  on(CentroDistribuicaoActions.migrarCd, (state): SelecaoCdState => ({ ...state, mudando: true })),
  on(CentroDistribuicaoActions.migrarCdSuccess, (state): SelecaoCdState => ({ ...state, mudando: false })),
  on(CentroDistribuicaoActions.migrarCdFailure, (state): SelecaoCdState => ({
    ...state,
    ...(!state.naEscolha && semRetidas),
    mudando: false,
  })),
);
