import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { omit } from 'es-toolkit';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
} from '@app/core/models/item-carrinho';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import {
  CarrinhoItensActions as Actions,
  type InclusaoEmDuvida,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { comNota, notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { OUTRO_CARRINHO } from '@app/state/cart-checkout/carrinho/outro-carrinho';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';

export const carrinhoItensFeatureKey = 'carrinho_itens';

/**
 * A change from before the lines were known. Until then its `quantidade` is the difference, and `inteira` what the card
 * showed after it; `chegaram` makes it the line's new quantity.
 */
type Soma = Pick<ReturnType<typeof Actions.setItemCarrinho>, 'payload' | 'exibirMensagemAdicionado'> & {
  inteira?: number;
};

type OutraEscrita = number | string | AtualizacaoVariosItens[];

export interface CarrinhoItensState extends EntityState<ItemCarrinho>, BaseState<never[], string | null> {
  /** Whether these are the lines that the store holds. Until then a change waits, and while many are being put in. */
  conhecidos: boolean;
  /** Changes that wait so, the latest of each product. */
  somas: Soma[];
  /** The cart whose sum was read last. */
  carrinhoId: number | null;
  /** What the store hasn't answered yet: the latest change of each product. */
  mudancas: AtualizacaoItemCarrinho[];
  /** The same for lines on their way out, by id, for changes sent together, and for requests that put many in. */
  outrasEscritas: OutraEscrita[];
  /** A request that may have put many in: pressed again, the cart tells by what it would hold without that. */
  emDuvida: InclusaoEmDuvida | null;
  /** Changes that met a cart in another store; sent again once that has gone. */
  itemPendenteCarrinho: AtualizacaoItemCarrinho[];
  /** That cart. */
  carrinhoNoCaminho: number | null;
  /** Lines of the cart that is being removed: they come back if it stays. */
  itensRemovidos: ItemCarrinho[];
}

export const carrinhoItensAdapter = createEntityAdapter<ItemCarrinho>({ selectId: ({ item_id }) => item_id });

export const initialCarrinhoItensState: CarrinhoItensState = carrinhoItensAdapter.getInitialState({
  data: [],
  status: RequestStatus.PENDING,
  error: null,
  conhecidos: false,
  somas: [],
  carrinhoId: null,
  mudancas: [],
  outrasEscritas: [],
  emDuvida: null,
  itemPendenteCarrinho: [],
  carrinhoNoCaminho: null,
  itensRemovidos: [],
});

const { selectAll: linhas } = carrinhoItensAdapter.getSelectors();

const semPendencia = { itemPendenteCarrinho: [], carrinhoNoCaminho: null };
const loading = { status: RequestStatus.LOADING, error: null };
const success = { status: RequestStatus.SUCCESS, error: null };
const falha = ({ message }: ApiError) => ({ status: RequestStatus.ERROR, error: message ?? null });

const deOutroProduto =
  ({ mercadoria_id }: AtualizacaoItemCarrinho) =>
  (mudanca: AtualizacaoItemCarrinho) =>
    mudanca.mercadoria_id !== mercadoria_id;

/** The line that a change is about. Some cards send a product's id as that of its line: both have to fit. */
const linhaDe = ({ entities }: CarrinhoItensState, { item_id, mercadoria_id }: AtualizacaoItemCarrinho) => {
  const linha = item_id ? entities[item_id] : undefined;
  return linha?.mercadoria_id === mercadoria_id ? linha : undefined;
};

/** The customer sees the new quantity and note at once; the old ones are the last that the store confirmed. */
const mudada = (linha: ItemCarrinho, { quantidade, observacao }: AtualizacaoItemCarrinho): ItemCarrinho => ({
  ...comNota(linha, observacao),
  quantidade,
  quantidade_antiga: linha.quantidade_antiga ?? linha.quantidade,
  observacao_antiga: linha.observacao_antiga ?? notaDe(linha),
});

/** What the customer adds or takes away isn't the doubtful request's doing. */
const descontar = (state: CarrinhoItensState, mudancas: Pick<ItemCarrinho, 'mercadoria_id' | 'quantidade'>[]) => {
  if (!state.emDuvida) return null;
  const { antes } = state.emDuvida;
  const descontadas = mudancas.map(({ mercadoria_id, quantidade }) => {
    const isDela = (uma: AtualizacaoItemCarrinho | ItemCarrinho) => uma.mercadoria_id === mercadoria_id;
    const mostrada = state.mudancas.find(isDela) ?? linhas(state).find((linha) => !linha.brinde && isDela(linha));
    return [mercadoria_id, (antes[mercadoria_id] ?? 0) + quantidade - (mostrada?.quantidade ?? 0)] as const;
  });
  return { ...state.emDuvida, antes: { ...antes, ...Object.fromEntries(descontadas) } };
};

const mudar = (state: CarrinhoItensState, payload: AtualizacaoItemCarrinho): CarrinhoItensState => {
  const mudado = {
    ...state,
    emDuvida: descontar(state, [payload]),
    mudancas: [...state.mudancas.filter(deOutroProduto(payload)), payload],
  };
  const linha = linhaDe(state, payload);
  return linha ? carrinhoItensAdapter.setOne(mudada(linha, payload), mudado) : mudado;
};

export const isIncluindo = ({ outrasEscritas }: CarrinhoItensState): boolean =>
  outrasEscritas.some((escrita) => typeof escrita === 'string');

/** Now that the lines are known, the differences made before become quantities. */
const chegaram = (state: CarrinhoItensState): CarrinhoItensState => {
  if (state.conhecidos || isIncluindo(state)) return { ...state, conhecidos: true };
  const somas = state.somas.map(({ payload, inteira = payload.quantidade, ...mudanca }) => {
    const linha = linhas(state).findLast(
      ({ brinde, mercadoria_id }) => !brinde && mercadoria_id === payload.mercadoria_id,
    );
    if (!linha) return { ...mudanca, payload: { ...payload, quantidade: inteira } };
    // Nor was its note known.
    const observacao = payload.observacao || notaDe(linha);
    const quantidade = linha.quantidade + payload.quantidade;
    return { ...mudanca, payload: { ...payload, quantidade, observacao, item_id: linha.item_id } };
  });
  return somas.reduce<CarrinhoItensState>((parcial, { payload }) => mudar(parcial, payload), {
    ...state,
    conhecidos: true,
    somas,
  });
};

/** There is no cart, so whatever lines are shown were another one's, unless a change is about to begin a new one. */
const semCarrinho = (state: CarrinhoItensState): CarrinhoItensState =>
  state.conhecidos && [...state.mudancas, ...state.outrasEscritas].length
    ? state
    : chegaram(carrinhoItensAdapter.removeAll(state));

/**
 * A line as it arrives, with the change on top that the store hasn't answered yet. Another line of the same product
 * shows none.
 */
const comMudanca = (item: ItemCarrinho, { entities, mudancas }: CarrinhoItensState): ItemCarrinho => {
  const mudanca = mudancas.find(({ mercadoria_id }) => mercadoria_id === item.mercadoria_id);
  const held = entities[item.item_id];
  return mudanca && (!held || held.quantidade_antiga !== undefined) ? mudada(item, mudanca) : item;
};

/** The store has removed a line. One that the customer has changed since stays, with none confirmed. */
const semLinha = (state: CarrinhoItensState, id: number): CarrinhoItensState =>
  state.mudancas.some((mudanca) => linhaDe(state, mudanca)?.item_id === id)
    ? carrinhoItensAdapter.updateOne({ id, changes: { quantidade_antiga: 0 } }, state)
    : carrinhoItensAdapter.removeOne(id, state);

/** Lines of a reply take the place of those held, field by field. What the store takes, no other cart hinders. */
const juntar = (state: CarrinhoItensState, itens: ItemCarrinho[]): CarrinhoItensState =>
  carrinhoItensAdapter.setMany(
    itens.map((item) => ({
      ...omit(state.entities[item.item_id] ?? item, ['quantidade_antiga', 'observacao_antiga']),
      ...comMudanca(item, state),
    })),
    // A removed one comes back under a new id.
    carrinhoItensAdapter.removeMany(
      ({ mercadoria_id, quantidade_antiga }) =>
        quantidade_antiga === 0 && itens.some((item) => item.mercadoria_id === mercadoria_id),
      { ...state, ...success, ...semPendencia },
    ),
  );

/** What is on its way to the store stays so. */
const semLinhas = (state: CarrinhoItensState): CarrinhoItensState =>
  carrinhoItensAdapter.removeAll({
    ...state,
    carrinhoId: null,
    status: RequestStatus.PENDING,
    error: null,
    itensRemovidos: [],
  });

/** Another device may have bought or emptied the cart that these lines are of: then this is a new one. */
const doCarrinho = (state: CarrinhoItensState, { carrinho_id }: Carrinho): CarrinhoItensState => {
  const carrinhoId = carrinho_id ?? state.carrinhoId;
  const isMesmo = state.carrinhoId === null || state.carrinhoId === carrinhoId;
  return { ...state, carrinhoId, conhecidos: state.conhecidos && isMesmo };
};

const enviando = (state: CarrinhoItensState, escrita: OutraEscrita): CarrinhoItensState => ({
  ...state,
  emDuvida: descontar(state, Array.isArray(escrita) ? escrita : []),
  outrasEscritas: [...state.outrasEscritas, escrita],
});

/** The store has answered, or the change isn't on its way after all: it goes with a line that is taken out, too. */
const respondida = (state: CarrinhoItensState, escrita: unknown): CarrinhoItensState => ({
  ...state,
  somas: state.somas.filter(({ payload }) => payload !== escrita && payload.item_id !== escrita),
  mudancas: state.mudancas.filter((mudanca) => mudanca !== escrita),
  outrasEscritas: state.outrasEscritas.filter((outra) => outra !== escrita),
});

export const carrinhoItensReducer = createReducer(
  initialCarrinhoItensState,
  on(Actions.getItensCarrinho, CarrinhoActions.getAllCarrinho, (state): CarrinhoItensState => ({
    ...state,
    ...loading,
  })),

  on(Actions.somarItemCarrinho, (state, { payload, exibirMensagemAdicionado, mostrada = 0 }): CarrinhoItensState => {
    const isOutra = deOutroProduto(payload);
    const antes = state.mudancas.find((mudanca) => !isOutra(mudanca)) ?? linhaDe(state, payload);
    const quantidade = payload.quantidade - (antes?.quantidade ?? mostrada);
    const outras = state.somas.filter((soma) => isOutra(soma.payload));
    return {
      ...state,
      ...loading,
      itemPendenteCarrinho: state.itemPendenteCarrinho.filter(isOutra),
      somas: [
        ...outras,
        { payload: { ...payload, quantidade }, exibirMensagemAdicionado, inteira: payload.quantidade },
      ],
    };
  }),
  on(Actions.setItemCarrinho, (state, { payload }) => {
    const isOutra = deOutroProduto(payload);
    return mudar(
      {
        ...state,
        ...loading,
        somas: state.somas.filter((soma) => isOutra(soma.payload)),
        itemPendenteCarrinho: state.itemPendenteCarrinho.filter(isOutra),
      },
      payload,
    );
  }),
  on(Actions.setItemCarrinhoFailure, (state, { error, payload }): CarrinhoItensState => {
    const noCaminho = carrinhoEmOutroCd(error);
    const failed: CarrinhoItensState = {
      ...respondida(state, payload),
      ...falha(error),
      ...(noCaminho && {
        itemPendenteCarrinho: [...state.itemPendenteCarrinho.filter(deOutroProduto(payload)), payload],
        carrinhoNoCaminho: noCaminho.carrinho_id,
      }),
    };
    // A newer change of the product has an answer of its own to come.
    if (!state.mudancas.includes(payload)) return failed;
    const { mercadoria_id } = payload;
    const quantidade = linhas(state).find((linha) => linha.mercadoria_id === mercadoria_id)?.quantidade_antiga ?? 0;
    const confirmadas = linhas(state).flatMap(({ quantidade_antiga: quantidade, observacao_antiga: nota, ...linha }) =>
      linha.mercadoria_id === payload.mercadoria_id && quantidade !== undefined
        ? [{ ...comNota(linha, nota), quantidade }]
        : [],
    );
    return carrinhoItensAdapter.removeMany(
      ({ quantidade }) => quantidade === 0,
      carrinhoItensAdapter.setMany(confirmadas, {
        ...failed,
        emDuvida: descontar(state, [{ mercadoria_id, quantidade }]),
      }),
    );
  }),
  on(Actions.setItemCarrinhoSuccess, (state, { itens, payload }) => juntar(respondida(state, payload), itens)),

  on(Actions.setListaItensCarrinho, (state, { payload }) => enviando(state, payload)),
  on(Actions.setListaItensCarrinhoSuccess, (state, { itens, payload }) => juntar(respondida(state, payload), itens)),
  on(Actions.setListaItensCarrinhoFailure, (state, { payload }) => respondida(state, payload)),

  on(Actions.pedirVez, (state, { inclusao }) => enviando(state, inclusao)),
  // What this one has put in can't be told from what an earlier one in doubt has.
  on(Actions.devolverVez, (state, { inclusao, emDuvida }) => {
    const porLer = { ...respondida(state, inclusao), emDuvida, conhecidos: false };
    return emDuvida || !state.conhecidos ? porLer : chegaram(porLer);
  }),

  on(Actions.removeItemCarrinho, (state, { itemId }) => enviando(respondida({ ...state, ...loading }, itemId), itemId)),
  on(Actions.removeItemCarrinhoSuccess, (state, { itemId, linhaId = itemId }) =>
    semLinha({ ...respondida(state, itemId), status: RequestStatus.SUCCESS }, linhaId),
  ),
  on(Actions.removeItemCarrinhoFailure, (state, { error, itemId }): CarrinhoItensState => ({
    ...respondida(state, itemId),
    ...falha(error),
  })),

  // Neither is on its way to the store.
  on(SelecaoCdActions.reter, (state, { mudanca }) =>
    'payload' in mudanca ? respondida(state, mudanca.payload) : state,
  ),
  on(Actions.usuarioNaoAutorizado, (state): CarrinhoItensState => ({ ...state, mudancas: [] })),

  on(Actions.setItens, Actions.removeItemCarrinhoComItenAtualizados, (state, { itens }) => juntar(state, itens)),
  on(Actions.getItensCarrinhoSuccess, (state, { itens }) =>
    chegaram(
      carrinhoItensAdapter.setAll(
        itens.map((item) => comMudanca(item, state)),
        { ...state, ...success },
      ),
    ),
  ),
  on(Actions.getItensCarrinhoFailure, CarrinhoActions.getCarrinhoFailure, (state, { error }): CarrinhoItensState => ({
    ...state,
    ...falha(error),
  })),
  // Lines are read only where there are some.
  on(CarrinhoActions.getCarrinhoSuccess, (state, { carrinho }) =>
    carrinho?.quantidade ? doCarrinho(state, carrinho) : { ...semCarrinho(state), ...success },
  ),
  on(CarrinhoActions.setCarrinho, (state, { carrinho }) => doCarrinho(state, carrinho)),
  on(CarrinhoActions.resetCarrinho, CarrinhoActions.comecarSemCarrinho, semCarrinho),
  // Another device may have taken this very cart there.
  on(CentroDistribuicaoActions.setCdDoCarrinhoSuccess, (state): CarrinhoItensState => ({
    ...state,
    carrinhoNoCaminho: state.carrinhoNoCaminho === state.carrinhoId ? null : state.carrinhoNoCaminho,
  })),
  on(...OUTRO_CARRINHO, (state): CarrinhoItensState => ({
    ...state,
    conhecidos: false,
    carrinhoId: null,
    emDuvida: null,
  })),

  on(Actions.resetItensCarrinho, semLinhas),
  // Only the removal of the cart that stood in the way lets the pending changes go on.
  on(CarrinhoActions.removeCarrinho, (state, { carrinhoId }): CarrinhoItensState => ({
    ...semCarrinho(semLinhas(state)),
    emDuvida: null,
    ...(state.carrinhoNoCaminho !== carrinhoId && semPendencia),
    itensRemovidos: [...state.itensRemovidos, ...linhas(state)],
  })),
  // Once more: a change that was on its way may have brought lines back.
  on(CarrinhoActions.removeCarrinhoSuccess, (state) => semCarrinho(semLinhas(state))),
  on(CarrinhoActions.removeCarrinhoFailure, (state, { error }) =>
    carrinhoItensAdapter.addMany(state.itensRemovidos, {
      ...state,
      ...falha(error),
      conhecidos: state.itensRemovidos.length > 0,
      itensRemovidos: [],
    }),
  ),
);
