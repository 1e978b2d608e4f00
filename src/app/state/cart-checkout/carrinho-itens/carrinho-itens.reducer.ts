import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { omit } from 'es-toolkit';
import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CarrinhoItensActions as Actions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const carrinhoItensFeatureKey = 'carrinho_itens';

export interface CarrinhoItensState extends EntityState<ItemCarrinho>, BaseState<never[], string | null> {
  /** What the store hasn't answered yet: the latest change of each product. */
  mudancas: AtualizacaoItemCarrinho[];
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
  mudancas: [],
  itemPendenteCarrinho: null,
  carrinhoNoCaminho: null,
  itensRemovidos: [],
});

const { selectAll: linhas } = carrinhoItensAdapter.getSelectors();

const semPendencia = { itemPendenteCarrinho: null, carrinhoNoCaminho: null };
const loading = { status: RequestStatus.LOADING, error: null, ...semPendencia };
const success = { status: RequestStatus.SUCCESS, error: null, ...semPendencia };

/** The line that a change is about. Some cards send a product's id as that of its line: both have to fit. */
const linhaDe = ({ entities }: CarrinhoItensState, { item_id, mercadoria_id }: AtualizacaoItemCarrinho) => {
  const linha = item_id ? entities[item_id] : undefined;
  return linha?.mercadoria_id === mercadoria_id ? linha : undefined;
};

const semMudanca = ({ mudancas }: CarrinhoItensState, respondida: unknown) =>
  mudancas.filter((mudanca) => mudanca !== respondida);

/**
 * A line as it arrives, with the change on top that the store hasn't answered yet. Another line of the same product
 * shows none.
 */
const comMudanca = (item: ItemCarrinho, { entities, mudancas }: CarrinhoItensState): ItemCarrinho => {
  const mudanca = mudancas.find(({ mercadoria_id }) => mercadoria_id === item.mercadoria_id);
  const held = entities[item.item_id];
  return mudanca && (!held || held.quantidade_antiga !== undefined)
    ? { ...item, quantidade: mudanca.quantidade, quantidade_antiga: item.quantidade }
    : item;
};

/** Lines of a reply take the place of those held, field by field. */
const juntar = (state: CarrinhoItensState, itens: ItemCarrinho[]): CarrinhoItensState =>
  carrinhoItensAdapter.setMany(
    itens.map((item) => ({
      ...omit(state.entities[item.item_id] ?? item, ['quantidade_antiga']),
      ...comMudanca(item, state),
    })),
    { ...state, ...success },
  );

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
    const outras = state.mudancas.filter(({ mercadoria_id }) => mercadoria_id !== payload.mercadoria_id);
    const sending: CarrinhoItensState = { ...state, ...loading, mudancas: [...outras, payload] };
    const linha = linhaDe(state, payload);
    if (!linha) return sending;
    const { quantidade } = payload;
    const quantidade_antiga = linha.quantidade_antiga ?? linha.quantidade;
    return carrinhoItensAdapter.updateOne({ id: linha.item_id, changes: { quantidade, quantidade_antiga } }, sending);
  }),
  on(Actions.setItemCarrinhoFailure, (state, { error, payload }): CarrinhoItensState => {
    const failed: CarrinhoItensState = {
      ...state,
      status: RequestStatus.ERROR,
      error: error.message ?? null,
      mudancas: semMudanca(state, payload),
      itemPendenteCarrinho: payload,
      carrinhoNoCaminho: carrinhoEmOutroCd(error)?.carrinho_id ?? null,
    };
    // A newer change of the product has an answer of its own to come.
    if (!state.mudancas.includes(payload)) return failed;
    const confirmadas = linhas(state).flatMap(({ quantidade_antiga: quantidade, ...linha }) =>
      linha.mercadoria_id === payload.mercadoria_id && quantidade !== undefined ? [{ ...linha, quantidade }] : [],
    );
    return carrinhoItensAdapter.setMany(confirmadas, failed);
  }),
  // Neither is on its way to the store.
  on(SelecaoCdActions.setItemParaAtualizarCarrinho, (state, { item }): CarrinhoItensState => ({
    ...state,
    mudancas: semMudanca(state, item),
  })),
  on(Actions.usuarioNaoAutorizado, (state): CarrinhoItensState => ({ ...state, mudancas: [] })),

  on(Actions.setItemCarrinhoSuccess, (state, { itens, payload }) =>
    juntar({ ...state, mudancas: semMudanca(state, payload) }, itens),
  ),
  on(
    Actions.setItens,
    Actions.setListaItensCarrinhoSuccess,
    Actions.removeItemCarrinhoComItenAtualizados,
    (state, { itens }) => juntar(state, itens),
  ),
  on(Actions.getItensCarrinhoSuccess, (state, { itens }): CarrinhoItensState =>
    carrinhoItensAdapter.setAll(
      itens.map((item) => comMudanca(item, state)),
      { ...state, status: RequestStatus.SUCCESS, error: null },
    ),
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
    itensRemovidos: [...state.itensRemovidos, ...linhas(state)],
  })),
  // Once more: a change that was on its way may have brought lines back.
  on(CarrinhoActions.removeCarrinhoSuccess, reset),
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
