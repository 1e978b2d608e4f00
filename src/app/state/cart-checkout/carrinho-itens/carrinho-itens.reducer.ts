import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mapValues } from 'es-toolkit';
import { type ApiError } from '@app/core/models/api';
import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CarrinhoItensActions as Actions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { chaveDe, linhaDe, type Mudancas, recalcular } from '@app/state/cart-checkout/carrinho-itens/mudanca-pendente';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { OUTRO_CARRINHO } from '@app/state/cart-checkout/carrinho/outro-carrinho';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const carrinhoItensFeatureKey = 'carrinho_itens';

/**
 * The entities are the cart's lines as the store last sent them. For the screen, selectors apply the changes in
 * `mudancas` to these lines. `status` tells whether the lines are being read: a change of the cart doesn't affect it.
 */
export interface CarrinhoItensState extends EntityState<ItemCarrinho>, BaseState<never[], string | null> {
  /**
   * False until the lines of the customer's present cart are read. Until then, the entities may belong to an earlier
   * cart.
   */
  conhecidos: boolean;
  carrinhoId: number | null;
  mudancas: Mudancas;
  /** The key in `mudancas` of the product whose change was sent to the store. Null once the store has answered. */
  enviada: string | null;
  /** True while the cart is being removed: its lines are hidden, but kept in case the removal fails. */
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
  enviada: null,
  esvaziando: false,
});

const { selectAll: linhas } = carrinhoItensAdapter.getSelectors();

const loading = { status: RequestStatus.LOADING, error: null };
const success = { status: RequestStatus.SUCCESS, error: null };
const falha = ({ message }: ApiError) => ({ status: RequestStatus.ERROR, error: message ?? null });

/** Drops the change that the store has answered, but keeps a newer change of that product. */
const tirarRespondida = (state: CarrinhoItensState, respondido: AtualizacaoItemCarrinho): CarrinhoItensState => ({
  ...state,
  enviada: null,
  mudancas: Object.fromEntries(Object.entries(state.mudancas).filter(([, { payload }]) => payload !== respondido)),
});

const bloquear = (state: CarrinhoItensState, recusado: AtualizacaoItemCarrinho): CarrinhoItensState => ({
  ...state,
  enviada: null,
  mudancas: mapValues(state.mudancas, (mudanca) =>
    mudanca.payload === recusado ? { ...mudanca, bloqueada: true } : mudanca,
  ),
});

/**
 * Adapts the quantities in `mudancas` after the store has sent new lines. A press on "+" means "one unit more than the
 * cart has", so the quantity to send depends on the new lines. A change that was already sent stays as it is, because
 * the new lines may contain that change.
 */
const recalcularMudancas = (antes: CarrinhoItensState, agora: CarrinhoItensState): CarrinhoItensState => ({
  ...agora,
  mudancas: mapValues(antes.mudancas, (mudanca, chave) =>
    chave === antes.enviada
      ? mudanca
      : recalcular(mudanca, linhaDe(linhas(antes), mudanca.payload), linhaDe(linhas(agora), mudanca.payload)),
  ),
});

/**
 * Puts the lines from the store's answer into the state. If a product was removed and added again, its new line has
 * another `item_id`, so the old line is dropped.
 */
const juntar = (state: CarrinhoItensState, itens: ItemCarrinho[]): CarrinhoItensState => {
  const retirada = ({ mercadoria_id, quantidade }: ItemCarrinho) =>
    !quantidade && itens.some((item) => item.mercadoria_id === mercadoria_id);
  return carrinhoItensAdapter.upsertMany(itens, carrinhoItensAdapter.removeMany(retirada, state));
};

/**
 * Removes a product's line. If the customer has added the product again since, only sets the line's quantity to 0: the
 * new quantity is in `mudancas`, and the cart page shows it only for a product with a line.
 */
const retirar = (state: CarrinhoItensState, payload: AtualizacaoItemCarrinho): CarrinhoItensState => {
  const id = linhaDe(linhas(state), payload)?.item_id;
  if (id === undefined) return state;
  return chaveDe(payload) in state.mudancas
    ? carrinhoItensAdapter.updateOne({ id, changes: { quantidade: 0 } }, state)
    : carrinhoItensAdapter.removeOne(id, state);
};

/**
 * Removes all lines, because the cart is empty. Keeps the lines while a change of the cart waits for the store's
 * answer, because that change may have added a product.
 */
const esvaziar = (state: CarrinhoItensState): CarrinhoItensState =>
  state.conhecidos && Object.keys(state.mudancas).length
    ? state
    : carrinhoItensAdapter.removeAll({ ...state, ...success, conhecidos: true });

export const carrinhoItensReducer = createReducer(
  initialCarrinhoItensState,
  on(Actions.getItensCarrinho, CarrinhoActions.getAllCarrinho, (state): CarrinhoItensState => ({
    ...state,
    ...loading,
  })),
  on(Actions.getItensCarrinhoSuccess, (state, { itens }) =>
    recalcularMudancas(state, carrinhoItensAdapter.setAll(itens, { ...state, ...success, conhecidos: true })),
  ),
  on(Actions.getItensCarrinhoFailure, CarrinhoActions.getCarrinhoFailure, (state, { error }): CarrinhoItensState => ({
    ...state,
    ...falha(error),
  })),

  on(Actions.setItemCarrinho, (state, { payload, exibirMensagemAdicionado }): CarrinhoItensState => ({
    ...state,
    mudancas: { ...state.mudancas, [chaveDe(payload)]: { payload, exibirMensagemAdicionado } },
  })),
  on(Actions.enviarItemCarrinho, (state, { payload }): CarrinhoItensState => ({
    ...state,
    enviada: chaveDe(payload),
  })),
  on(Actions.setItemCarrinhoSuccess, (state, { itens, payload }) => {
    const respondido = juntar(tirarRespondida(state, payload), itens);
    return payload.quantidade ? respondido : retirar(respondido, payload);
  }),
  on(Actions.setItemCarrinhoFailure, (state, { error, payload }) =>
    carrinhoEmOutroCd(error) ? bloquear(state, payload) : tirarRespondida(state, payload),
  ),
  on(SelecaoCdActions.desistir, (state): CarrinhoItensState => ({ ...state, mudancas: {} })),

  on(Actions.setItens, Actions.setListaItensCarrinhoSuccess, (state, { itens }) =>
    recalcularMudancas(state, juntar(state, itens)),
  ),

  on(CarrinhoActions.getCarrinhoSuccess, CarrinhoActions.setCarrinho, (state, { carrinho }): CarrinhoItensState => {
    if (!carrinho?.quantidade) return { ...esvaziar(state), ...success };
    const carrinhoId = carrinho.carrinho_id ?? state.carrinhoId;
    // Another id means a new cart, e.g. after a purchase on another device. The new cart's lines must be read.
    const isMesmo = state.carrinhoId === null || state.carrinhoId === carrinhoId;
    return { ...state, carrinhoId, conhecidos: state.conhecidos && isMesmo && state.ids.length > 0 };
  }),
  on(CarrinhoActions.resetCarrinho, CarrinhoActions.comecarSemCarrinho, esvaziar),
  on(...OUTRO_CARRINHO, (state): CarrinhoItensState => ({ ...state, conhecidos: false, carrinhoId: null })),
  on(Actions.resetItensCarrinho, (state) => carrinhoItensAdapter.removeAll({ ...state, carrinhoId: null })),

  // If the customer removes the present cart, drop its unconfirmed changes, too. If the customer removes a cart that
  // belongs to another store, keep them: they are changes of the present cart.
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
