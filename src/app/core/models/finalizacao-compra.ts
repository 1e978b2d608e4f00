import { type Cupom } from '@app/core/models/cupom';
import { type Desconto } from '@app/core/models/desconto';
import { type TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

/** The request that pays a purchase. */
export interface FinalizacaoCompra {
  id: number;
  tipo_fiscal: TipoFiscal;
  /** Empty if nothing is left to pay. */
  compra_pagamentos: CompraPagamento[];
  portador?: Portador | null;
  entrega: (Partial<TipoEntrega> & { horarios_formatados?: Horario[] }) | null;
  cupons: Cupom[];
  /** The promotion code. */
  codigo: string | null;
  televendas: null;
  valor_cashback?: number | null;
  loja_autonoma: boolean;
  tipo_dispositivo: TipoDispositivo;
  taxa_de_servico: number | null;
  captchaToken?: string;
  /** The discount that the promotion code gives on the delivery fee. */
  codigo_desconto?: Desconto;
}

export interface CompraPagamento {
  id?: number;
  valor: number;
  parcelas: number;
  forma_pagamento_id?: number;
  carteira_digital: boolean;
  online?: boolean;
  debito?: boolean;
  confirmado?: boolean;
  adicionado?: boolean;
  /** Only for an online payment: 0 if a discount for this payment method has reduced `valor` to 0, else 1. */
  validar?: 0 | 1;
  /** Only for a payment in cash: the amount that the customer will hand over, so that the store can bring change. */
  valor_declarado?: number | null;
  bandeira?: string;
  descricao?: string;
  bin?: string | null;
  cpf_portador?: string | null;
  nome_portador?: string | null;
  intervalo_pagamento?: number | null;
  validade_cartao?: string;
  desativado?: boolean;

  /** This field and all fields below exist only in a payment that the server has stored. */
  created?: string | null;
  juros?: number | null;
  cc_number?: string | null;
  qr_code?: string | null;
  qr_code_text?: string | null;
  deep_link?: string | null;
  forma_pagamento?: {
    id?: number;
    descricao: string;
    /** The logo: a file name in the server's answer, a URL in the app's state. */
    logo: string;
    bandeira?: string;
    pagamento?: string;
    carteira_digital?: boolean;
    parcelas_sem_juros?: number | null;
    juros?: number | null;
    /** HTML. */
    mensagem?: string | null;
  };
}

/** The card that pays, and its holder. Kept in memory only, never in storage or logs. */
export interface Portador {
  cc_number: string;
  cc_brand: string;
  cc_expire_date: string;
  cc_expire_month: string;
  /** The last two digits of the year. */
  cc_expire_year: string;
  cc_cvv: string;
  cc_holder: string;
  cpf_portador: string;
  /** True if the customer wants to save the card. */
  criar_token: boolean;
  installments: number;
  /** The id of a saved card. The fields for the card's number, expiry date and holder are empty if this id is set. */
  card_id?: number;
}

export interface RespostaFinalizacao {
  success?: boolean;
  error?: unknown;
  message?: string;
  pedido?: { id: number; efetuar_pagamento: boolean; compra_status_id: number };
  current_date?: string;
}
