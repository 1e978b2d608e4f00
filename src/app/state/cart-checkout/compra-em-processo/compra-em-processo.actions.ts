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
  /** The request for a purchase is being sent: leaving the page doesn't stop it any more. */
  enviarCompra: createAction('[Compra/API] Enviar compra'),
  criarCompraSuccess: createAction('[Compras/API] Criar Compra Success', props<{ compra: CompraEmProcesso }>()),
  criarCompraFailure: createAction('[Compras/API] Criar Compra Failure', props<{ error: ApiError }>()),
  /** A press on "Realizar Pagamento" has made no purchase, for example because no delivery is chosen yet. */
  criarCompraEmpty: createAction('[CompraEmProcesso/API] Criar Compra Empty'),
  /** The customer wants to choose the delivery. On a wide screen, the page scrolls to that choice. */
  escolherEntrega: createAction('[CompraEmProcesso/Dialog] Escolher Entrega'),

  /**
   * `calada`: no message about a failure. If the store has a purchase that the app didn't know of, the customer is
   * asked whether to go on with it.
   */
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

  /** Gives the purchase up. `mudaDeLoja`: the cart then moves to another store, and the caller navigates. */
  recriarCarrinhoContinuarComprando: createAction(
    '[CompraEmProcesso/Page] Recriar carrinho e continuar comprando',
    props<CompraDoCd & { mudaDeLoja: boolean }>(),
  ),
  /**
   * The purchase is a cart again. `pagina`: a customer who is still on this page is led on to the shop or the summary.
   * `faltam`: the products that are sold out by now.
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
  /** `compra_pagamentos`: only if the store has refused the payment. */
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
