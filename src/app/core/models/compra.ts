import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Desconto } from '@app/core/models/desconto';
import { type Endereco } from '@app/core/models/endereco';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

/** A purchase that the customer has made, or a request to exchange or return products of such a purchase. */
export interface Compra {
  id: number;
  tipo_compra: CompraTipo;
  /** Usually a `CompraStatus`. The app treats a purchase with any other status as not finished yet. */
  compra_status_id: number;
  status_cliente: string;
  filial_id: number;
  centro_distribuicao_id: number;

  created?: Date | undefined;
  /** Absent for a purchase in an autonomous store, which delivers nothing. */
  data_entrega?: Date | undefined;
  data_entregue?: Date | undefined;
  data_entrega_formatada?: string | null;
  /** URL of a page on which the customer can follow the delivery. */
  track?: string | null;

  endereco: Endereco;
  tipo_entrega: TipoEntrega;
  /** The store where the customer picks up the purchase. */
  centro_distribuicao?: Pick<CentroDistribuicao, 'endereco'> | null;

  produtos: ProdutoCompra[];
  total_itens: number;
  compra_pagamentos: CompraPagamento[];
  compra_descontos: Desconto[];

  /** The price of the products alone. */
  valor_inicial: number;
  valor_final: number;
  valor_descontos: number;
  valor_acrescimos: number;
  /** How much the price has changed since the purchase was made. Negative if the price has fallen. */
  valor_alteracoes: number;
  frete: number;
  taxa_de_servico: number | null;

  /** These three fields tell whether the customer may cancel the purchase, exchange products, or return products. */
  efetuar_cancelamento: boolean;
  efetuar_troca: boolean;
  efetuar_devolucao: boolean;
  /** True if the customer still has to pay the purchase. */
  concluir_compra: boolean;
}

export interface CompraTrocaDevolucao extends Compra {
  produtos: ProdutoTrocaDevolucao[];
}

export interface ProdutoTrocaDevolucao extends ProdutoCompra {
  preco_total: number;
}

export interface MotivoReposicao {
  id: number;
  descricao: string;
}

/**
 * A request to exchange or return products. It has the fields of a purchase, but `data_entrega` is when the store
 * collects the products.
 */
export interface SolicitacaoTrocaDevolucao {
  tipo_compra: CompraTipo;
  /** What the customer gets: "C" for a coupon, "D" for the money back. May be empty for an exchange. */
  tipo_reposicao: string;
  observacoes_do_cliente: string;
  compra_status_id: number;
  frete: number;
  tipo_fiscal: TipoFiscal;
  prevenda: boolean;
  endereco_id: number;
  /** The id of the original purchase, in which the customer bought the products to exchange or return. */
  parent_id: number;
  tipo_entrega_id: number;
  /** The `key` of the chosen slot (`Horario`). */
  data_entrega: string;
  data_original_entrega: string;
  intervalo: Horario['intervalo'];
  produtos_formatados: (ProdutoTrocaDevolucao & {
    quantidade_informada: number;
    compra_reposicao_motivo_id: string;
  })[];
}
