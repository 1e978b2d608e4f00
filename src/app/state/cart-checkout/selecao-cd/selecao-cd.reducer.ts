import { createReducer, on } from '@ngrx/store';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { type MudancaRetida, SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const selecaoCdFeatureKey = 'selecao-cd';

/** What waits until the customer has chosen a centre. */
export interface SelecaoCdState {
  itemParaAtualizarCarrinho: MudancaRetida[];
  /** Changes of the cart may go on; null until that is known. */
  permitirAtualizarItemCarrinho: boolean | null;
  compraIdArmazenado: number | null;
  listaIdArmazenado: number | null;
  listaIngredientesIdArmazenado: number | null;
}

export const initialSelecaoCdState: SelecaoCdState = {
  itemParaAtualizarCarrinho: [],
  permitirAtualizarItemCarrinho: null,
  compraIdArmazenado: null,
  listaIdArmazenado: null,
  listaIngredientesIdArmazenado: null,
};

const semItem = ({ itemParaAtualizarCarrinho }: SelecaoCdState, item: object) =>
  itemParaAtualizarCarrinho.filter((retida) => retida.item !== item);

/** Whatever is held passes the gate when its turn comes, so holding something opens it. */
export const selecaoCdReducer = createReducer(
  initialSelecaoCdState,
  on(SelecaoCdActions.initState, () => initialSelecaoCdState),
  on(SelecaoCdActions.setItemParaAtualizarCarrinho, (state, { item, exibirMensagemAdicionado }): SelecaoCdState => ({
    ...state,
    itemParaAtualizarCarrinho: [...semItem(state, item), { item, exibirMensagemAdicionado }],
    permitirAtualizarItemCarrinho: true,
  })),
  // A second tap goes straight to the store: repeating the first after it would take it back.
  on(CarrinhoItensActions.setItemCarrinho, (state, { payload }): SelecaoCdState => ({
    ...state,
    itemParaAtualizarCarrinho: state.itemParaAtualizarCarrinho.map((retida) =>
      'mercadoria_id' in retida.item && retida.item.mercadoria_id === payload.mercadoria_id
        ? { ...retida, item: payload }
        : retida,
    ),
  })),
  on(
    CarrinhoItensActions.setItemCarrinhoSuccess,
    CarrinhoItensActions.setListaItensCarrinhoSuccess,
    (state, { payload }): SelecaoCdState => ({
      ...state,
      itemParaAtualizarCarrinho: semItem(state, payload),
      permitirAtualizarItemCarrinho: true,
    }),
  ),
  on(SelecaoCdActions.permitirAtualizarItemCarrinho, (state, { permitirAtualizarItemCarrinho }): SelecaoCdState => ({
    ...state,
    permitirAtualizarItemCarrinho,
  })),
  on(SelecaoCdActions.setCompraIdArmazenado, (state, { compraIdArmazenado }): SelecaoCdState => ({
    ...state,
    compraIdArmazenado,
    permitirAtualizarItemCarrinho: compraIdArmazenado !== null,
  })),
  on(SelecaoCdActions.setListaIdArmazenado, (state, { listaIdArmazenado }): SelecaoCdState => ({
    ...state,
    listaIdArmazenado,
    permitirAtualizarItemCarrinho: listaIdArmazenado !== null,
  })),
  on(SelecaoCdActions.setListaIngredientesIdArmazenado, (state, { listaIngredientesIdArmazenado }): SelecaoCdState => ({
    ...state,
    listaIngredientesIdArmazenado,
    permitirAtualizarItemCarrinho: listaIngredientesIdArmazenado !== null,
  })),
);
