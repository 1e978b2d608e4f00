import { type Desconto } from '@app/core/models/desconto';
import { type Endereco } from '@app/core/models/endereco';
import { type CompraPagamento, type Portador } from '@app/core/models/finalizacao-compra';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/** A purchase between its creation and its payment. */
export interface CompraEmProcesso {
  id: number;
  filial_id: number;
  centro_distribuicao_id: number;
  compra_status_id: number;
  endereco: Endereco;
  tipo_entrega: TipoEntrega;
  total_itens: number;
  produtos: ProdutoCompra[];
  compra_pagamentos: CompraPagamento[];
  compra_descontos: Desconto[];
  /** The products' price. */
  valor_inicial: number;
  /** The price with freight and fee, before deductions. */
  valor_final: number;
  frete: number;
  taxa_de_servico?: number | null;
  valor_descontos: number;
  loja_autonoma: boolean;
  created?: Date | undefined;
  data_entrega?: Date | undefined;
  data_entregue?: Date | undefined;

  /** Set by the app and kept in memory only: the server never sends it. */
  portador?: Portador | null;
  valor_cashback?: number | null;
}

export interface CriacaoCompra {
  carrinho_id: number;
  /** The slot's key. */
  data_entrega: string | null;
  data_original_entrega: string | null;
  endereco_id: number | null;
  tipo_entrega_id: number | null;
  taxa_de_servico: number | null;
}

export interface TaxaServico {
  valor_taxa: number | null;
  mensagem?: string | null;
}
