import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso, type TaxaServico } from '@app/core/models/compra-em-processo';
import {
  type CompraPagamento,
  type FinalizacaoCompra,
  type Portador,
  type RespostaFinalizacao,
} from '@app/core/models/finalizacao-compra';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';

export interface CompraDoCd {
  compraId: number;
  filialId: number;
  cdId: number;
}

interface PagamentoDigital {
  filialId: number;
  compraId: number;
  compraPagamentoId: number;
}

export const CompraEmProcessoActions = {
  criarCompra: createAction('[Compra/Page] Criar compra'),
  /**
   * Dispatched right before the request that makes the purchase. From then on, leaving the page doesn't stop the
   * purchase.
   */
  enviarCompra: createAction('[Compra/API] Enviar compra'),
  criarCompraSuccess: createAction('[Compras/API] Criar Compra Success', props<{ compra: CompraEmProcesso }>()),
  criarCompraFailure: createAction('[Compras/API] Criar Compra Failure', props<{ error: ApiError }>()),
  /** Dispatched if a press on "Realizar Pagamento" makes no purchase, for example because no delivery is chosen yet. */
  criarCompraEmpty: createAction('[CompraEmProcesso/API] Criar Compra Empty'),
  /**
   * Makes the page `/entrega-retirada` scroll to what the customer still has to choose: the type of delivery, or its
   * slot.
   */
  escolherEntrega: createAction('[CompraEmProcesso/Dialog] Escolher Entrega'),

  /** Reads the open purchase from the store. `calada`: a failure shows no message. */
  getCompraEmProcesso: createAction('[CompraEmProcesso/Pages] Get Compra Em Processo', (calada = false) => ({
    calada,
  })),
  getCompraEmProcessoSuccess: createAction(
    '[CompraEmProcesso/API] Get Compra Em Processo Success',
    props<{ compra: CompraEmProcesso }>(),
  ),
  getCompraEmProcessoEmpty: createAction('[CompraEmProcesso/API] Get Compra Em Processo Empty'),
  getCompraEmProcessoFailure: createAction(
    '[CompraEmProcesso/API] Get Compra Em Processo Failure',
    props<{ error: ApiError }>(),
  ),
  selectTipoEntrega: createAction('[CompraEmProcesso/API] Select Tipo Entrega', props<{ compra: CompraEmProcesso }>()),

  setPortador: createAction(
    '[CompraEmProcesso/Pages] set Portador Compra Em Processo',
    props<{ portador?: Portador | undefined }>(),
  ),
  updateParcelas: createAction(
    '[CompraEmProcesso/Pages] Update Parcelas Compra Em Processo',
    props<{ parcelas: number }>(),
  ),
  updateCvv: createAction('[CompraEmProcesso/Pages] Update CVV Compra Em Processo', props<{ cvv: string }>()),
  setCashback: createAction(
    '[CompraEmProcesso/API] Set Cashback Compra Em Processo',
    props<{ valorCashback: number }>(),
  ),

  /**
   * Turns the purchase back into a cart. Then leaves the page, unless the customer is moving the cart to another `cd`
   * (`mudaDeLoja`).
   */
  recriarCarrinhoContinuarComprando: createAction(
    '[CompraEmProcesso/Page] Recriar carrinho e continuar comprando',
    props<CompraDoCd & { mudaDeLoja: boolean }>(),
  ),
  /**
   * The purchase has become a cart again. `pagina`: the URL of the page to leave, or null to stay on the page.
   * `faltam`: the products that have sold out since the purchase was made.
   */
  continuarComprandoSuccess: createAction(
    '[CompraEmProcesso/API] Continuar Comprando Success',
    props<{ pagina: string | null; faltam: ItemNaoAtualizado[] }>(),
  ),
  continuarComprandoFailure: createAction(
    '[CompraEmProcesso/API] Continuar Comprando Failure',
    props<{ error: ApiError }>(),
  ),

  getTaxaServico: createAction('[CD/API] Busca a taxa de serviço', props<{ valorInicial?: number | undefined }>()),
  getTaxaServicoSuccess: createAction(
    '[CD/API] Sucesso Na busca da taxa de serviço',
    props<{ taxaServico: TaxaServico }>(),
  ),
  getTaxaServicoFailure: createAction('[CD/API] Erro na busca da taxa de serviço', props<{ error: ApiError }>()),

  finalizarCompra: createAction(
    '[CompraEmProcesso/Pages] Finalizar Compra Em Processo',
    props<{ filialId: number; payload: FinalizacaoCompra }>(),
  ),
  finalizarCompraSuccess: createAction(
    '[CompraEmProcesso/API] Finalizar Compra Em Processo Success',
    props<{
      pedido: NonNullable<RespostaFinalizacao['pedido']>;
      current_date?: string | undefined;
    }>(),
  ),
  /** `compra_pagamentos` is set only if the store has refused the payment with status 200. */
  finalizarCompraFailure: createAction(
    '[CompraEmProcesso/API] Finalizar Compra Em Processo Failure',
    props<{ error: ApiError; compra_pagamentos?: CompraPagamento[] }>(),
  ),

  cancelarPagamentoDigital: createAction(
    '[CompraEmProcesso/Pages] Cancelar Pagamento Digital',
    props<PagamentoDigital>(),
  ),
  cancelarPagamentoDigitalSuccess: createAction(
    '[CompraEmProcesso/API] Cancelar Pagamento Digital Success',
    props<{ message: string | undefined }>(),
  ),
  cancelarPagamentoDigitalFailure: createAction(
    '[CompraEmProcesso/API] Cancelar Pagamento Digital Failure',
    props<{ error: ApiError }>(),
  ),
  verificarPagamentoDigital: createAction(
    '[CompraEmProcesso/Pages] Verificar Pagamento Digital',
    props<PagamentoDigital>(),
  ),
  verificarPagamentoDigitalSuccess: createAction(
    '[CompraEmProcesso/API] Verificar Pagamento Digital Success',
    props<{ message: string | undefined; success: boolean; compraId: number }>(),
  ),
  verificarPagamentoDigitalFailure: createAction(
    '[CompraEmProcesso/API] Verificar Pagamento Digital Failure',
    props<{ error: ApiError }>(),
  ),
  pagamentoDigitalEfetuado: createAction(
    '[CompraEmProcesso/API] Pagamento Digital Efetuado',
    props<{ compraId: number }>(),
  ),

  resetCompraEmProcesso: createAction('[CompraEmProcesso/API] Reset Compra Em Processo '),
};
