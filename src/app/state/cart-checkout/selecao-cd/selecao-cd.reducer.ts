import { type Action, createReducer, on } from '@ngrx/store';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { MUDANCAS } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const selecaoCdFeatureKey = 'selecao-cd';

export interface SelecaoCdState {
  /** Changes of the cart may go on; null until that is known. */
  permitirAtualizarItemCarrinho: boolean | null;
  /** A change that was pressed hasn't been sent yet, nor does it wait for the choice. */
  decidindo: boolean;
  /** Those that wait for the choice they have asked for. */
  retidas: Readonly<Record<string, Action>>;
  /** Where the customer was when it opened; null while nothing waits. */
  origem: string | null;
  /**
   * Whoever has seen the choice and left it wants them no more, unless a confirmed one is on its way. Null until it is left
   * for the first time.
   */
  desistiu: boolean | null;
  confirmando: boolean;
  /** The cart is on its way to the store that was chosen. */
  mudando: boolean;
}

const semRetidas = { retidas: {}, origem: null, desistiu: null };

export const initialSelecaoCdState: SelecaoCdState = {
  ...semRetidas,
  permitirAtualizarItemCarrinho: null,
  decidindo: false,
  confirmando: false,
  mudando: false,
};

export const selecaoCdReducer = createReducer(
  initialSelecaoCdState,
  on(SelecaoCdActions.initState, (_, { deixadas }): SelecaoCdState => ({ ...initialSelecaoCdState, ...deixadas })),
  on(...MUDANCAS, (state): SelecaoCdState => ({ ...state, decidindo: !state.permitirAtualizarItemCarrinho })),
  on(CarrinhoItensActions.usuarioNaoAutorizado, (state): SelecaoCdState => ({ ...state, decidindo: false })),
  on(SelecaoCdActions.permitirAtualizarItemCarrinho, (state, { permitirAtualizarItemCarrinho }): SelecaoCdState => ({
    ...state,
    permitirAtualizarItemCarrinho,
    decidindo: state.decidindo && !permitirAtualizarItemCarrinho,
  })),
  on(SelecaoCdActions.reter, (state, { chave, mudanca }): SelecaoCdState => ({
    ...state,
    decidindo: false,
    origem: state.origem ?? '/',
    retidas: { ...state.retidas, [chave]: mudanca },
    desistiu: null,
  })),
  on(SelecaoCdActions.abrirEscolha, (state, { origem }): SelecaoCdState => ({
    ...state,
    origem,
    confirmando: false,
  })),
  on(SelecaoCdActions.deixarEscolha, (state): SelecaoCdState => ({
    ...state,
    desistiu: !state.confirmando && !state.mudando,
  })),
  on(SelecaoCdActions.confirmarEscolha, (state, { confirmando }): SelecaoCdState => ({
    ...state,
    confirmando,
    desistiu: state.desistiu && !confirmando,
  })),
  on(SelecaoCdActions.soltar, (state, { enviando }): SelecaoCdState => ({
    ...state,
    ...semRetidas,
    decidindo: enviando,
  })),
  on(CentroDistribuicaoActions.migrarCd, (state): SelecaoCdState => ({
    ...state,
    mudando: true,
    desistiu: false,
  })),
  on(CentroDistribuicaoActions.migrarCdSuccess, CentroDistribuicaoActions.migrarCdFailure, (state): SelecaoCdState => ({
    ...state,
    mudando: false,
  })),
);
