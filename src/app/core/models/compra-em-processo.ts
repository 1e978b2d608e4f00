import { type Desconto } from '@app/core/models/desconto';
import { type Endereco } from '@app/core/models/endereco';
import { type CompraPagamento, type Portador } from '@app/core/models/finalizacao-compra';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

/** A purchase that is made, but not paid yet. */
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
  /** The price of the products alone. */
  valor_inicial: number;
  /** The price with delivery fee and service fee, before discounts. */
  valor_final: number;
  frete: number;
  taxa_de_servico?: number | null;
  valor_descontos: number;
  loja_autonoma: boolean;
  created?: Date | undefined;
  data_entrega?: Date | undefined;
  data_entregue?: Date | undefined;

  /** The card that the customer pays with. Added by the app, not sent by the server, and never stored on the device. */
  portador?: Portador | null;
  valor_cashback?: number | null;
}

export interface CriacaoCompra {
  carrinho_id: number;
  /** The `key` of the chosen slot (`Horario`). */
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
