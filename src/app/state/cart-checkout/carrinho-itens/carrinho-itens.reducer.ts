import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mapValues } from 'es-toolkit';
import { type ApiError } from '@app/core/models/api';
import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CarrinhoItensActions as Actions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { linhaDe, type Mudancas, somarA } from '@app/state/cart-checkout/carrinho-itens/mudanca-pendente';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { OUTRO_CARRINHO } from '@app/state/cart-checkout/carrinho/outro-carrinho';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const carrinhoItensFeatureKey = 'carrinho_itens';

/**
 * The entities are the lines as the store last sent them; what the customer sees has `mudancas` on top. `status`
 * is that of the last reading of the lines.
 */
export interface CarrinhoItensState extends EntityState<ItemCarrinho>, BaseState<never[], string | null> {
  /** False while the customer has another cart than the one that these lines were read from. */
  conhecidos: boolean;
  /** The cart whose sum was read last. */
  carrinhoId: number | null;
  /** The latest change of each product that the store hasn't answered yet. */
  mudancas: Mudancas;
  /** The cart is being removed: its lines are hidden, and show again if that fails. */
  esvaziando: boolean;
}

export const carrinhoItensAdapter = createEntityAdapter<ItemCarrinho>({ selectId: ({ item_id }) => item_id });

export const initialCarrinhoItensState: CarrinhoItensState = carrinhoItensAdapter.getInitialState({
  data: [],
  status: RequestStatus.PENDING,
  error: null,
  conhecidos: false,
  carrinhoId: null,
  mudancas: {},
  esvaziando: false,
});

const { selectAll: linhas } = carrinhoItensAdapter.getSelectors();

const loading = { status: RequestStatus.LOADING, error: null };
const success = { status: RequestStatus.SUCCESS, error: null };
const falha = ({ message }: ApiError) => ({ status: RequestStatus.ERROR, error: message ?? null });

/** Drops the change that the store has answered. A newer change of the same product stays. */
const respondida = (state: CarrinhoItensState, respondido: AtualizacaoItemCarrinho): CarrinhoItensState => ({
  ...state,
  mudancas: Object.fromEntries(Object.entries(state.mudancas).filter(([, { payload }]) => payload !== respondido)),
});

/** A cart in another store stands in the way: the change waits until the customer has decided about that cart. */
const bloqueada = (state: CarrinhoItensState, recusado: AtualizacaoItemCarrinho): CarrinhoItensState => ({
  ...state,
  mudancas: mapValues(state.mudancas, (mudanca) =>
    mudanca.payload === recusado ? { ...mudanca, bloqueada: true } : mudanca,
  ),
});

/** For lines that don't answer `mudancas`: adds what the customer has pressed to the new quantities. */
const somarMudancas = (antes: CarrinhoItensState, agora: CarrinhoItensState): CarrinhoItensState => ({
  ...agora,
  mudancas: mapValues(antes.mudancas, (mudanca) =>
    somarA(mudanca, linhaDe(linhas(antes), mudanca.payload), linhaDe(linhas(agora), mudanca.payload)),
  ),
});

/** A product that was removed and then added again has a new `item_id`: its old line, with quantity 0, is dropped. */
const juntar = (state: CarrinhoItensState, itens: ItemCarrinho[]): CarrinhoItensState => {
  const retirada = ({ mercadoria_id, quantidade }: ItemCarrinho) =>
    !quantidade && itens.some((item) => item.mercadoria_id === mercadoria_id);
  return carrinhoItensAdapter.upsertMany(itens, carrinhoItensAdapter.removeMany(retirada, state));
};

/**
 * Removes the product's line. If the customer has added the product again meanwhile, the line stays with quantity 0:
 * else it would vanish from the cart's page for a moment.
 */
const retirar = (state: CarrinhoItensState, payload: AtualizacaoItemCarrinho): CarrinhoItensState => {
  const id = linhaDe(linhas(state), payload)?.item_id;
  if (id === undefined) return state;
  return payload.mercadoria_id in state.mudancas
    ? carrinhoItensAdapter.updateOne({ id, changes: { quantidade: 0 } }, state)
    : carrinhoItensAdapter.removeOne(id, state);
};

/** A sum without products can be older than a change that is about to begin the cart. */
const semCarrinho = (state: CarrinhoItensState): CarrinhoItensState =>
  state.conhecidos && Object.keys(state.mudancas).length
    ? state
    : carrinhoItensAdapter.removeAll({ ...state, ...success, conhecidos: true });

export const carrinhoItensReducer = createReducer(
  initialCarrinhoItensState,
  on(Actions.getItensCarrinho, CarrinhoActions.getAllCarrinho, (state): CarrinhoItensState => ({
    ...state,
    ...loading,
  })),
  on(Actions.getItensCarrinhoSuccess, (state, { itens }) => {
    const lidos = carrinhoItensAdapter.setAll(itens, { ...state, ...success, conhecidos: true });
    return state.conhecidos ? lidos : somarMudancas(state, lidos);
  }),
  on(Actions.getItensCarrinhoFailure, CarrinhoActions.getCarrinhoFailure, (state, { error }): CarrinhoItensState => ({
    ...state,
    ...falha(error),
  })),

  on(Actions.setItemCarrinho, (state, { payload, exibirMensagemAdicionado, mostrada }): CarrinhoItensState => ({
    ...state,
    mudancas: { ...state.mudancas, [payload.mercadoria_id]: { payload, exibirMensagemAdicionado, mostrada } },
  })),
  on(Actions.setItemCarrinhoSuccess, (state, { itens, payload }) => {
    const respondido = juntar(respondida(state, payload), itens);
    return payload.quantidade ? respondido : retirar(respondido, payload);
  }),
  on(Actions.setItemCarrinhoFailure, (state, { error, payload }) =>
    carrinhoEmOutroCd(error) ? bloqueada(state, payload) : respondida(state, payload),
  ),
  // The customer has left without choosing a store.
  on(SelecaoCdActions.desistir, (state): CarrinhoItensState => ({ ...state, mudancas: {} })),

  on(Actions.setItens, Actions.setListaItensCarrinhoSuccess, (state, { itens }) =>
    somarMudancas(state, juntar(state, itens)),
  ),

  on(CarrinhoActions.getCarrinhoSuccess, CarrinhoActions.setCarrinho, (state, { carrinho }): CarrinhoItensState => {
    if (!carrinho?.quantidade) return { ...semCarrinho(state), ...success };
    const carrinhoId = carrinho.carrinho_id ?? state.carrinhoId;
    // Another device may have bought or emptied the cart that the lines belong to: then this is a new cart.
    const isMesmo = state.carrinhoId === null || state.carrinhoId === carrinhoId;
    return { ...state, carrinhoId, conhecidos: state.conhecidos && isMesmo && state.ids.length > 0 };
  }),
  on(CarrinhoActions.resetCarrinho, CarrinhoActions.comecarSemCarrinho, semCarrinho),
  on(...OUTRO_CARRINHO, (state): CarrinhoItensState => ({ ...state, conhecidos: false, carrinhoId: null })),
  on(Actions.resetItensCarrinho, (state) => carrinhoItensAdapter.removeAll({ ...state, carrinhoId: null })),

  // Removing a cart in another store keeps the changes: they wait for that removal.
  on(CarrinhoActions.removeCarrinho, (state, { carrinhoId }): CarrinhoItensState => ({
    ...state,
    esvaziando: true,
    mudancas: carrinhoId === state.carrinhoId ? {} : state.mudancas,
  })),
  on(CarrinhoActions.removeCarrinhoSuccess, (state) =>
    carrinhoItensAdapter.removeAll({ ...state, ...success, esvaziando: false, conhecidos: true, carrinhoId: null }),
  ),
  on(CarrinhoActions.removeCarrinhoFailure, (state): CarrinhoItensState => ({ ...state, esvaziando: false })),
);
