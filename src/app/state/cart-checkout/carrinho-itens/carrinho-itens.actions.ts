import { type Action, createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
  type Quantidades,
} from '@app/core/models/item-carrinho';

/** Nobody could tell whether such a request was carried out. `antes` is what the cart held before it. */
export interface InclusaoEmDuvida {
  pedido: string;
  antes: Quantidades;
}

export const CarrinhoItensActions = {
  getItensCarrinho: createAction('[Carrinho/Page] Busca itens de carrinho de cliente'),
  getItensCarrinhoSuccess: createAction(
    '[Carrinho/API] Busca itens de carrinho de clienteSuccess',
    props<{ itens: ItemCarrinho[] }>(),
  ),
  getItensCarrinhoFailure: createAction(
    '[Carrinho/API] Busca itens de carrinho de cliente Failure',
    props<{ error: ApiError }>(),
  ),

  /**
   * `exibirMensagemAdicionado`: true for an addition, and a reply without the product is a refusal then; false for fewer or
   * a note, and analytics hears of a removal.
   */
  setItemCarrinho: createAction(
    '[Carrinho/Page] atualiza item de carrinho de cliente',
    props<{ payload: AtualizacaoItemCarrinho; exibirMensagemAdicionado: boolean }>(),
  ),
  /** A change from before the lines were known: its quantity is added to what the line turns out to hold. */
  somarItemCarrinho: createAction(
    '[Carrinho/Page] soma ao item de carrinho de cliente',
    props<{ payload: AtualizacaoItemCarrinho; exibirMensagemAdicionado: boolean; mostrada?: number | undefined }>(),
  ),
  /** `payload` is the change that these lines answer. */
  setItemCarrinhoSuccess: createAction(
    '[Carrinho/API] atualiza item de carrinho de clienteSuccess',
    props<{ itens: ItemCarrinho[]; payload: AtualizacaoItemCarrinho }>(),
  ),
  setItemCarrinhoFailure: createAction(
    '[Carrinho/API] atualiza item de carrinho de cliente Failure',
    props<{ error: ApiError; payload: AtualizacaoItemCarrinho }>(),
  ),

  /** The message always comes, whatever `exibirMensagemAdicionado` says. */
  setListaItensCarrinho: createAction(
    '[Carrinho/Page] atualiza vários itens de carrinho de cliente',
    props<{
      payload: AtualizacaoVariosItens[];
      exibirMensagemAdicionado: boolean;
      buscaCarrinhoAposConclusao?: boolean;
    }>(),
  ),
  setListaItensCarrinhoSuccess: createAction(
    '[Carrinho/API] atualiza vários itens de carrinho de clienteSuccess',
    props<{
      carrinho: Carrinho;
      itens: ItemCarrinho[];
      payload: AtualizacaoVariosItens[];
      buscaCarrinhoAposConclusao?: boolean;
    }>(),
  ),
  setListaItensCarrinhoFailure: createAction(
    '[Carrinho/API] atualiza vários itens de carrinho de cliente Failure',
    props<{ error: ApiError; payload: AtualizacaoVariosItens[] }>(),
  ),

  removeItemCarrinho: createAction('[Carrinho/Page] remove item de carrinho de cliente', props<{ itemId: number }>()),
  removeItemCarrinhoSuccess: createAction(
    '[Carrinho/API] remove item de carrinho success',
    /** `linhaId` where the line had another id by then. */
    props<{ itemId: number; linhaId?: number; itens: ItemCarrinho[] }>(),
  ),
  removeItemCarrinhoComItenAtualizados: createAction(
    '[Carrinho/API] remove item de carrinho com iten atualizados',
    props<{ itens: ItemCarrinho[] }>(),
  ),
  removeItemCarrinhoFailure: createAction(
    '[Carrinho/API] remove item de carrinho de cliente Failure',
    props<{ error: ApiError; itemId: number }>(),
  ),

  /** A request that puts many products in has its turn among the changes: it asks for that, gets it and gives it back. */
  pedirVez: createAction('[Carrinho] Pede a vez', props<{ inclusao: string }>()),
  darVez: createAction('[Carrinho] Dá a vez', props<{ inclusao: string }>()),
  devolverVez: createAction(
    '[Carrinho] Devolve a vez',
    props<{ inclusao: string; emDuvida: InclusaoEmDuvida | null }>(),
  ),

  resetItensCarrinho: createAction('[Carrinho/API] resetItensCarrinho'),
  /** Where only customers have a cart: these changes wait for the login. */
  usuarioNaoAutorizado: createAction('[Carrinho/Page] Usuario nao autorizado', props<{ mudancas: Action[] }>()),
  /** Lines that reached the cart by another way. */
  setItens: createAction('[Carrinho] Seta itens ao store', props<{ itens: ItemCarrinho[] }>()),
};
