import { type FormaPagamentoEnum } from '@app/core/models/tabelas/forma-pagamento-enum';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';

export interface FormaPagamento {
  /** `DINHEIRO` (1) means cash on delivery. */
  id: number;
  descricao: string;
  /** The brand of the card, or "pix" for an instant payment. */
  bandeira: string;
  /** The logo: a file name in the server's answer, a URL in the app's state. */
  logomarca?: string | null;
  logo?: string | null;
  /** HTML. */
  mensagem?: string | null;
  pagamento: FormaPagamentoEnum;
  tipo_pagamento: TipoPagamento;
  carteira_digital: boolean;
  /** The company that processes the payment with the card. */
  adquirente?: { id: number; component: string; permitir_cofre_cartoes: boolean } | null;
  adquirente_id?: number | null;
  parcelas: number;
  parcelas_sem_juros?: number | null;
  /** The interest, in percent a month. */
  juros?: number | null;
  valor_minimo_parcela?: number | null;
  /** The format of the card number: "9" stands for a digit. */
  mascara_cartao?: string | null;
  intervalo_pagamento?: number | null;
}

/** All methods of paying online, or all methods of paying on delivery. */
export interface GrupoFormasPagamento {
  ativo: boolean;
  tipos: { titulo: TipoPagamento; label?: string; disponiveis: FormaPagamento[] }[];
}

export interface RespostaFormasPagamento {
  formas_pagamento: FormaPagamento[];
  /** True if the customer can't pay online. */
  remover_prepagos: boolean;
  pagamentos_online: GrupoFormasPagamento;
  pagamentos_na_entrega: GrupoFormasPagamento;
}

/** The payment methods of each type, and of all types. A type without payment methods has no entry. */
export type FormasPorTipo = Partial<Record<TipoPagamento | 'todos_pagamentos', FormaPagamento[]>>;

export interface PagamentosViewModel {
  online: FormasPorTipo;
  entrega: FormasPorTipo;
}

/** The store's answer to a card number: the payment method for the card's brand. */
export interface BandeiraCartao {
  success: boolean;
  message?: string;
  data?: {
    formaPagamento?: FormaPagamento | null;
    /** True if the customer has to choose the card's brand. */
    permite_selecao_manual: boolean;
  };
}

export interface OpcoesFaturamento {
  /** The kind of document that the store issues (receipt or invoice), or `AMBOS` if the customer may choose. */
  valorFormaFaturamento: TipoFiscal;
  valorFaturamentoPadrao: TipoFiscal;
}
