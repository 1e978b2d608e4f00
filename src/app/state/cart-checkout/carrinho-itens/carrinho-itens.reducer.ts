import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CarrinhoItensActions as Actions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';

export const carrinhoItensFeatureKey = 'carrinho_itens';

export interface CarrinhoItensState extends EntityState<ItemCarrinho>, BaseState<never[], string | null> {
  /** The change that failed last; sent again once the cart that stood in its way has gone. */
  itemPendenteCarrinho: AtualizacaoItemCarrinho | null;
  /** That cart, in another store. */
  carrinhoNoCaminho: number | null;
  /** Lines of the cart that is being removed: they come back if it stays. */
  itensRemovidos: ItemCarrinho[];
}

export const carrinhoItensAdapter = createEntityAdapter<ItemCarrinho>({ selectId: ({ item_id }) => item_id });

export const initialCarrinhoItensState: CarrinhoItensState = carrinhoItensAdapter.getInitialState({
  data: [],
  status: RequestStatus.PENDING,
  error: null,
  itemPendenteCarrinho: null,
  carrinhoNoCaminho: null,
  itensRemovidos: [],
});

const semPendencia = { itemPendenteCarrinho: null, carrinhoNoCaminho: null };
const loading = { status: RequestStatus.LOADING, error: null, ...semPendencia };
const success = { status: RequestStatus.SUCCESS, error: null, ...semPendencia };

/** The line that a change is about. Some cards send a product's id as that of its line: both have to fit. */
const linhaDe = ({ entities }: CarrinhoItensState, { item_id, mercadoria_id }: AtualizacaoItemCarrinho) => {
  const linha = item_id ? entities[item_id] : undefined;
  return linha?.mercadoria_id === mercadoria_id ? linha : undefined;
};

/** Lines of a reply take the place of those held; a change made meanwhile stays on screen until its own answer. */
const juntar = (state: CarrinhoItensState, itens: ItemCarrinho[], payload?: AtualizacaoItemCarrinho) =>
  itens.map((item): ItemCarrinho => {
    const held = state.entities[item.item_id];
    if (!held) return item;
    const { quantidade_antiga: confirmada, ...linha } = held;
    const mudouDepois =
      confirmada !== undefined &&
      payload?.mercadoria_id === item.mercadoria_id &&
      held.quantidade !== payload.quantidade;
    return mudouDepois
      ? { ...linha, ...item, quantidade: held.quantidade, quantidade_antiga: item.quantidade }
      : { ...linha, ...item };
  });

const reset = (state: CarrinhoItensState): CarrinhoItensState => ({
  ...initialCarrinhoItensState,
  itemPendenteCarrinho: state.itemPendenteCarrinho,
  carrinhoNoCaminho: state.carrinhoNoCaminho,
});

export const carrinhoItensReducer = createReducer(
  initialCarrinhoItensState,
  on(Actions.getItensCarrinho, Actions.removeItemCarrinho, (state): CarrinhoItensState => ({ ...state, ...loading })),

  /** The customer sees the new quantity at once; `quantidade_antiga` is the last one that the store confirmed. */
  on(Actions.setItemCarrinho, (state, { payload }): CarrinhoItensState => {
    const linha = linhaDe(state, payload);
    if (!linha) return { ...state, ...loading };
    const { quantidade } = payload;
    const quantidade_antiga = linha.quantidade_antiga ?? linha.quantidade;
    return carrinhoItensAdapter.updateOne(
      { id: linha.item_id, changes: { quantidade, quantidade_antiga } },
      { ...state, ...loading },
    );
  }),
  on(Actions.setItemCarrinhoFailure, (state, { error, payload }): CarrinhoItensState => {
    const linha = linhaDe(state, payload);
    const failed: CarrinhoItensState = {
      ...state,
      status: RequestStatus.ERROR,
      error: error.message ?? null,
      itemPendenteCarrinho: payload,
      carrinhoNoCaminho: carrinhoEmOutroCd(error)?.carrinho_id ?? null,
    };
    // A newer change of the line has an answer of its own to come.
    if (!linha || linha.quantidade_antiga === undefined || linha.quantidade !== payload.quantidade) return failed;
    const { quantidade_antiga: quantidade, ...resto } = linha;
    return carrinhoItensAdapter.setOne({ ...resto, quantidade }, failed);
  }),

  on(Actions.setItemCarrinhoSuccess, (state, { itens, payload }): CarrinhoItensState =>
    carrinhoItensAdapter.setMany(juntar(state, itens, payload), { ...state, ...success }),
  ),
  on(
    Actions.setItens,
    Actions.setListaItensCarrinhoSuccess,
    Actions.removeItemCarrinhoComItenAtualizados,
    (state, { itens }): CarrinhoItensState =>
      carrinhoItensAdapter.setMany(juntar(state, itens), { ...state, ...success }),
  ),
  on(Actions.getItensCarrinhoSuccess, (state, { itens }): CarrinhoItensState =>
    carrinhoItensAdapter.setAll(itens, { ...state, status: RequestStatus.SUCCESS, error: null }),
  ),
  on(Actions.removeItemCarrinhoSuccess, (state, { itemId }): CarrinhoItensState =>
    carrinhoItensAdapter.removeOne(itemId, { ...state, status: RequestStatus.SUCCESS }),
  ),
  on(Actions.getItensCarrinhoFailure, Actions.removeItemCarrinhoFailure, (state, { error }): CarrinhoItensState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.message ?? null,
  })),

  on(Actions.resetItensCarrinho, reset),
  // Only the removal of the cart that stood in the way lets the pending change go on.
  on(CarrinhoActions.removeCarrinho, (state, { carrinhoId }): CarrinhoItensState => ({
    ...reset(state),
    ...(state.carrinhoNoCaminho !== carrinhoId && semPendencia),
    itensRemovidos: Object.values(state.entities).filter((item) => item !== undefined),
  })),
  on(CarrinhoActions.removeCarrinhoSuccess, (state): CarrinhoItensState => ({ ...state, itensRemovidos: [] })),
  on(CarrinhoActions.removeCarrinhoFailure, (state, { error }): CarrinhoItensState =>
    carrinhoItensAdapter.addMany(state.itensRemovidos, {
      ...state,
      itensRemovidos: [],
      status: RequestStatus.ERROR,
      error: error.message ?? null,
    }),
  ),
  on(CentroDistribuicaoActions.setCdDoCarrinhoSuccess, (state): CarrinhoItensState => ({ ...state, ...semPendencia })),
);
