import { type Cupom } from '@app/core/models/cupom';
import { type DescontoDeFrete } from '@app/core/models/desconto';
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
  /** The discount of a promotion code that lowers the freight. */
  codigo_desconto?: DescontoDeFrete;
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
  /** For online payments: 1 if there is something to pay, else 0. */
  validar?: 0 | 1;
  /** The amount in cash for which the customer needs change; 0 if no change is needed. */
  valor_declarado?: number | null;
  bandeira?: string;
  descricao?: string;
  bin?: string | null;
  cpf_portador?: string | null;
  nome_portador?: string | null;
  intervalo_pagamento?: number | null;
  validade_cartao?: string;
  desativado?: boolean;

  /** This field and those below it exist only in a payment that the server has stored. */
  created?: string | null;
  juros?: number | null;
  cc_number?: string | null;
  qr_code?: string | null;
  qr_code_text?: string | null;
  deep_link?: string | null;
  forma_pagamento?: {
    id?: number;
    descricao: string;
    /** The server sends a file name, the state holds the URL. */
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
  /** Only for a saved card: its id. The fields with the card's number, date and holder are then empty. */
  card_id?: number;
}

/** The answer to `FinalizacaoCompra`. */
export interface RespostaFinalizacao {
  success?: boolean;
  error?: unknown;
  message?: string;
  pedido?: { id: number; efetuar_pagamento: boolean; compra_status_id: number };
  current_date?: string;
}
