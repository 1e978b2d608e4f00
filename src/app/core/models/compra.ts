import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Desconto } from '@app/core/models/desconto';
import { type Endereco } from '@app/core/models/endereco';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

/** A purchase of the customer's history, or a request to exchange or return products of one. */
export interface Compra {
  id: number;
  tipo_compra: CompraTipo;
  /** As a rule a `CompraStatus`; the server may know others, which count as open. */
  compra_status_id: number;
  /** The status as the customer sees it. */
  status_cliente: string;
  filial_id: number;
  centro_distribuicao_id: number;

  created?: Date | undefined;
  /** Absent in an autonomous store: nothing is delivered. */
  data_entrega?: Date | undefined;
  data_entregue?: Date | undefined;
  /** Day and time window. */
  data_entrega_formatada?: string | null;
  /** Address under which the delivery can be followed. */
  track?: string | null;

  endereco: Endereco;
  tipo_entrega: TipoEntrega;
  /** Where the customer picks the purchase up. */
  centro_distribuicao?: Pick<CentroDistribuicao, 'endereco'> | null;

  produtos: ProdutoCompra[];
  total_itens: number;
  compra_pagamentos: CompraPagamento[];
  compra_descontos: Desconto[];

  /** The products' price. */
  valor_inicial: number;
  valor_final: number;
  valor_descontos: number;
  valor_acrescimos: number;
  /** How much the price has changed since the order; negative when the purchase became cheaper. */
  valor_alteracoes: number;
  frete: number;
  taxa_de_servico: number | null;

  /** What the server lets the customer do. */
  efetuar_cancelamento: boolean;
  efetuar_troca: boolean;
  efetuar_devolucao: boolean;
  /** The purchase still waits for its payment. */
  concluir_compra: boolean;
}

/** A purchase whose products may be exchanged or returned. */
export interface CompraTrocaDevolucao extends Compra {
  produtos: ProdutoTrocaDevolucao[];
}

export interface ProdutoTrocaDevolucao extends ProdutoCompra {
  preco_total: number;
}

/** Why a product is exchanged or returned. */
export interface MotivoReposicao {
  id: number;
  descricao: string;
}

/** The request to exchange or return products: a purchase of its own, whose delivery collects them. */
export interface SolicitacaoTrocaDevolucao {
  tipo_compra: CompraTipo;
  /** "C" for a coupon, "D" for the money back; may be empty for an exchange. */
  tipo_reposicao: string;
  observacoes_do_cliente: string;
  compra_status_id: number;
  frete: number;
  tipo_fiscal: TipoFiscal;
  prevenda: boolean;
  endereco_id: number;
  /** The purchase that the products come from. */
  parent_id: number;
  tipo_entrega_id: number;
  /** Key of the time slot. */
  data_entrega: string;
  data_original_entrega: string;
  intervalo: Horario['intervalo'];
  produtos_formatados: (ProdutoTrocaDevolucao & {
    quantidade_informada: number;
    /** Id of the `MotivoReposicao`, as text. */
    compra_reposicao_motivo_id: string;
  })[];
}
