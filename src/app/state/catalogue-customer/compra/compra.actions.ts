/*
 * Names the events around a customer's purchases: reading lists and single purchases, cancelling
 * one, and putting the products of an earlier one into the cart again. A request action starts an
 * effect, which reports back with the matching success or failure action. Cancelling is tied to
 * reading, because both of its outcomes carry `compraId`, from which the purchase is read again.
 * Repeating has a third outcome between success and failure, for products that were left out; it
 * can still lead to success after replacements have been offered.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Compra } from '@app/core/models/compra';
import { type PerguntaRespondida } from '@app/core/models/pergunta';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { repetirCompra } from '@app/state/cart-checkout/selecao-cd/mudancas';

/**
 * `calada` marks a silent request. If `getCompras(true)` fails, the effect drops the failure, so
 * neither a reducer nor a message sees it; `getCompras()` stands for false. `getCompra` has no
 * such default, so each caller must decide. Its failure carries `compraId` because several
 * purchases can be read at the same time, while a list has one read at a time and needs no id.
 * `repetirCompra` is created in `mudancas` and only listed here, so its type and props have to be
 * changed there.
 */
export const CompraActions = {
  selectCompra: createAction('[Select Effects] Select Compra', props<{ compraSelecionadaId: number }>()),

  getCompras: createAction('[Compras/API] Get Compras', (calada = false) => ({ calada })),
  getComprasSuccess: createAction('[Compras/API] Get Compras Success', props<{ compras: Compra[] }>()),
  getComprasFailure: createAction('[Compras/API] Get Compras Failure', props<{ error: ApiError }>()),

  getComprasEmAberto: createAction('[Compras/API] Get Compras Em Aberto'),
  getComprasEmAbertoSuccess: createAction(
    '[Compras/API] Get Compras Em Aberto Success',
    props<{ compras: Compra[] }>(),
  ),
  getComprasEmAbertoFailure: createAction('[Compras/API] Get Compras Em Aberto Failure', props<{ error: ApiError }>()),

  getTrocaDevolucao: createAction('[TrocaDevolucaos/API] Get Troca e Devoluções', (calada = false) => ({ calada })),
  getTrocaDevolucaoSuccess: createAction(
    '[TrocaDevolucaos/API] Get Troca e Devoluções Success',
    props<{ compras: Compra[] }>(),
  ),
  getTrocaDevolucaoFailure: createAction(
    '[TrocaDevolucaos/API] Get Troca e Devoluções Failure',
    props<{ error: ApiError }>(),
  ),

  getComprasTrocasDevolucao: createAction('[Compras/API] Get Pedidos em Aberto'),
  getComprasTrocasDevolucaoSuccess: createAction(
    '[Compras/API] Get Pedidos em Aberto Success',
    props<{ compras: Compra[] }>(),
  ),
  getComprasTrocasDevolucaoFailure: createAction(
    '[Compras/API] Get Pedidos em Aberto Failure',
    props<{ error: ApiError }>(),
  ),

  getPrazoTrocaDevolucao: createAction('[Compras/API] Get Prazo Troca Devolucao'),
  getPrazoTrocaDevolucaoSuccess: createAction(
    '[TrocaDevolucaos/API] Get Prazo Troca Devolucao Success',
    props<{ prazoTroca: number; prazoDevolucao: number }>(),
  ),
  getPrazoTrocaDevolucaoFailure: createAction(
    '[Compras/API] Get Prazo Troca Devolucao Failure',
    props<{ error: ApiError }>(),
  ),

  getCompra: createAction('[Compras/API] Get Compra', props<{ compraId: number; calada: boolean }>()),
  getCompraSuccess: createAction('[Compras/API] Get Compra Success', props<{ compra: Compra }>()),
  getCompraFailure: createAction('[Compras/API] Get Compra Failure', props<{ compraId: number; error: ApiError }>()),

  getPerguntasCompraComResposta: createAction(
    '[Compras/API] Get Perguntas Compra Com Resposta',
    props<{ compraId: number }>(),
  ),
  getPerguntasCompraComRespostaSuccess: createAction(
    '[Compras/API] Get Perguntas Compra Success Com Resposta',
    props<{ perguntas: PerguntaRespondida[] }>(),
  ),
  getPerguntasCompraComRespostaFailure: createAction(
    '[Compras/API] Get Perguntas Compra Failure Com Resposta',
    props<{ error: ApiError }>(),
  ),

  cancelarCompra: createAction(
    '[Compra/Page] Cancelar compra',
    props<{ compraId: number; compra_status_id: number; observacao: string }>(),
  ),
  /** `compra_status_id` is the status that the purchase had before the cancellation. */
  cancelarCompraSuccess: createAction(
    '[Compras/API] Cancelar Compra Success',
    props<{ compraId: number; compra_status_id: number }>(),
  ),
  cancelarCompraFailure: createAction(
    '[Compras/API] Cancelar Compra Failure',
    props<{ compraId: number; error: ApiError }>(),
  ),

  repetirCompra,
  /**
   * Reports that some products of a repeated purchase couldn't be put into the cart. `entrouAlgo` is true if at least
   * one other product was put into the cart.
   */
  repetirCompraSubstituirProdutos: createAction(
    '[Compras/API] Repetir Compra Substituir Produtos',
    props<{ itemNaoAtualizados: ItemNaoAtualizado[]; entrouAlgo: boolean }>(),
  ),
  repetirCompraSuccess: createAction('[Compras/API] Repetir Compra Success'),
  repetirCompraFailure: createAction('[Compras/API] Repetir Compra Failure', props<{ error: ApiError }>()),
};
