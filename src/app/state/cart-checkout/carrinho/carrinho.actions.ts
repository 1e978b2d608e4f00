/*
 * Defines the NgRx actions through which the app reads, replaces, removes and chooses between
 * carts. Most operations have a starting action and a Success or Failure action that carries the
 * answer or an `ApiError`. `CarrinhoEffects` links them into chains: a successful read of a cart
 * with products leads to a check for removed products, and a message from that check starts
 * another read. A null message ends the chain, so the effects don't read the cart endlessly.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho, type CarrinhoEmOutroCd, type SituacaoCarrinhoSessao } from '@app/core/models/carrinho';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';

/**
 * Effects tell these actions apart by their type text and sometimes by their properties, so each
 * text must stay unique and a new property can change behaviour. For example, `error` in the
 * answer to the check for removed products makes the app show a refusal, and a `payload` with a
 * nonzero `quantidade` in a failure stops the cart from being read again. `getAllCarrinho()` works
 * without an argument and gives `calado: false`; `getCarrinho` has no `calado`, so its reading
 * isn't silent either. `setCarrinho` and `removeCarrinho` also cancel a reading in progress, whose
 * answer could otherwise bring back the old cart.
 */
export const CarrinhoActions = {
  getCarrinho: createAction('[Carrinho/Page] Busca Carrinho de cliente', props<{ enviaGa4: boolean }>()),
  getCarrinhoSuccess: createAction(
    '[Carrinho/API] Busca Carrinho de clienteSuccess',
    props<{ carrinho: Carrinho | null; enviaGa4?: boolean }>(),
  ),
  getCarrinhoFailure: createAction('[Carrinho/API] Busca Carrinho de cliente Failure', props<{ error: ApiError }>()),
  /** `calado`: shows no message if the reading fails. */
  getAllCarrinho: createAction(
    '[Carrinho/Carrinho Item] Busca Carrinho e Carrinho Item do Cliente',
    ({ calado = false } = {}) => ({ calado }),
  ),

  setCarrinho: createAction('[Carrinho/API] Set Carrinho', props<{ carrinho: Carrinho }>()),
  resetCarrinho: createAction('[Carrinho/API] limpar o Carrinho'),
  /** A visitor's session has just begun: it has no cart yet. */
  comecarSemCarrinho: createAction('[Carrinho/API] Começar sem carrinho'),
  removeCarrinho: createAction('[Carrinho/Page] Remove Carrinho de cliente', props<{ carrinhoId: number }>()),
  removeCarrinhoSuccess: createAction('[Carrinho/API] Remove Carrinho de clienteSuccess'),
  removeCarrinhoFailure: createAction(
    '[Carrinho/API] Remove Carrinho de cliente Failure',
    props<{ error: ApiError }>(),
  ),

  getCarrinhoAnonimoSuccess: createAction(
    '[Carrinho/API] Busca Carrinho Anonimo Success',
    props<{ carrinho: Carrinho | null }>(),
  ),
  situacaoCarrinhoSessaoClienteSuccess: createAction(
    '[Carrinho/API] Situacao Carrinho Sessao Cliente Success',
    props<{ situacao: SituacaoCarrinhoSessao; isLojaAutonoma: boolean }>(),
  ),
  situacaoCarrinhoSessaoClienteFailure: createAction(
    '[Carrinho/API] Situacao Carrinho Sessao Cliente Failure',
    props<{ error: ApiError }>(),
  ),

  /** The customer gives up the open purchase, and still has to choose between two carts. */
  cancelarCompra: createAction('[Carrinho/Page] Cancelar Compra em Processo', props<{ bebidaRemovida: boolean }>()),
  adiarEscolha: createAction('[Carrinho/Page] Adiar Escolha entre dois Carrinhos'),
  manterCarrinhoAnonimo: createAction('[Carrinho/API] Manter Carrinho Anonimo'),
  manterCarrinhoAnonimoSuccess: createAction(
    '[Carrinho/API] Manter Carrinho Anonimo Success',
    props<{ pedidoCancelado: number | null | undefined }>(),
  ),
  manterCarrinhoAnonimoFailure: createAction(
    '[Carrinho/API] Manter Carrinho Anonimo Failure',
    props<{ error: ApiError }>(),
  ),
  manterCarrinhoCliente: createAction('[Carrinho/API] Manter Carrinho Cliente'),
  manterCarrinhoClienteSuccess: createAction(
    '[Carrinho/API] Manter Carrinho Cliente Success',
    props<{ cd: CentroDistribuicao }>(),
  ),
  manterCarrinhoClienteFailure: createAction(
    '[Carrinho/API] Manter Carrinho Cliente Failure',
    props<{ error: ApiError }>(),
  ),

  setCarrinhoOutroCD: createAction('[Carrinho/API] Set Carrinho de outro CD', props<{ carrinho: CarrinhoEmOutroCd }>()),

  verificaItensDesativadosSuccess: createAction(
    '[Carrinho/API] Verifica Itens Desativados Success',
    props<{ message: string | null }>(),
  ),
  verificaItensDesativadosFailure: createAction(
    '[Carrinho/API] Verifica Itens Desativados Failure',
    props<{ error: ApiError }>(),
  ),
};
