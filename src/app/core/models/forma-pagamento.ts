import { type FormaPagamentoEnum } from '@app/core/models/tabelas/forma-pagamento-enum';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';

export interface FormaPagamento {
  /** 1 is cash on delivery. */
  id: number;
  descricao: string;
  /** Card brand; "pix" for the instant payment. */
  bandeira: string;
  /** The server sends a file name; the state holds the whole address. */
  logomarca?: string | null;
  logo?: string | null;
  /** Formatted text. */
  mensagem?: string | null;
  pagamento: FormaPagamentoEnum;
  tipo_pagamento: TipoPagamento;
  carteira_digital: boolean;
  /** Who processes the card. */
  adquirente?: { id: number; component: string; permitir_cofre_cartoes: boolean } | null;
  adquirente_id?: number | null;
  parcelas: number;
  parcelas_sem_juros?: number | null;
  /** Percent a month. */
  juros?: number | null;
  valor_minimo_parcela?: number | null;
  /** "9" stands for a digit. */
  mascara_cartao?: string | null;
  intervalo_pagamento?: number | null;
}

/** The payment methods that are paid online, or those that are paid on delivery. */
export interface GrupoFormasPagamento {
  ativo: boolean;
  tipos: { titulo: TipoPagamento; label?: string; disponiveis: FormaPagamento[] }[];
}

export interface RespostaFormasPagamento {
  formas_pagamento: FormaPagamento[];
  /** Online methods are shown but can't be chosen. */
  remover_prepagos: boolean;
  pagamentos_online: GrupoFormasPagamento;
  pagamentos_na_entrega: GrupoFormasPagamento;
}

/** A type without payment methods is absent. */
export type FormasPorTipo = Partial<Record<TipoPagamento, FormaPagamento[]>>;

export interface PagamentosViewModel {
  online: FormasPorTipo;
  entrega: FormasPorTipo;
}

/** The answer to a card number: its brand. */
export interface BandeiraCartao {
  success: boolean;
  message?: string;
  data?: {
    formaPagamento?: FormaPagamento | null;
    /** The customer must choose the brand by hand. */
    permite_selecao_manual: boolean;
  };
}

export interface OpcoesFaturamento {
  /** What the store offers. */
  valorFormaFaturamento: TipoFiscal;
  /** What is chosen at first where it offers both. */
  valorFaturamentoPadrao: TipoFiscal;
}
