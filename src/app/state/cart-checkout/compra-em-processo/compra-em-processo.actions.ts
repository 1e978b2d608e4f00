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

/** `mudaDeLoja`: the cart goes on to another store, and the customer stays on the page until it is there. */
export type Devolucao = CompraDoCd & { mudaDeLoja?: boolean };

interface PagamentoDigital {
  filialId: number;
  compraId: number;
  compraPagamentoId: number;
}

export const CompraEmProcessoActions = {
  criarCompra: createAction('[Compra/Page] Criar compra'),
  /** The store is asked for it: until then whoever leaves gives it up. */
  enviarCompra: createAction('[Compra/API] Enviar compra'),
  criarCompraSuccess: createAction('[Compras/API] Criar Compra Success', props<{ compra: CompraEmProcesso }>()),
  criarCompraFailure: createAction('[Compras/API] Criar Compra Failure', props<{ error: ApiError }>()),
  /** The customer has something to do first. */
  criarCompraEmpty: createAction('[CompraEmProcesso/API] Criar Compra Empty'),
  /** On a wide screen the page that made the purchase has the fields for it. */
  escolherEntrega: createAction('[CompraEmProcesso/Dialog] Escolher Entrega'),

  /** `calada`: whoever asked didn't ask for the customer, who isn't told of a failure. */
  getCompraEmProcesso: createAction('[CompraEmProcesso/Pages] Get Compra Em Processo', (calada = false) => ({
    calada,
  })),
  /** `alheia`: found in the place of one that was to be made, so another device has made it. */
  getCompraEmProcessoSuccess: createAction(
    '[CompraEmProcesso/API] Get Compra Em Processo Success',
    props<{ compra: CompraEmProcesso; alheia?: boolean }>(),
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

  /** Turns the purchase back into a cart. */
  recriarCarrinhoContinuarComprando: createAction(
    '[CompraEmProcesso/Page] Recriar carrinho e continuar comprando',
    props<Devolucao>(),
  ),
  /** Only reports that this has begun. */
  continuarComprando: createAction('[CompraEmProcesso/Page] Continuar Comprando', props<CompraDoCd>()),
  /** `faltam`: what the cart hasn't got of it. */
  continuarComprandoSuccess: createAction(
    '[CompraEmProcesso/API] Continuar Comprando Success',
    props<Devolucao & { faltam: ItemNaoAtualizado[] }>(),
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
  /** `compra_pagamentos` only when the payment itself was refused. */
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
