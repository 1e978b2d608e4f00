import { type TipoTransacaoCashback } from '@app/core/models/tabelas/tipo-transacao-cashback';

export interface SaldoCashback {
  saldo?: number;
}

/**
 * A transaction as the server sends it. There are two cashback providers: one fills the first five fields, the other
 * the last five.
 */
export interface ExtratoCashback {
  des_nsu?: string | number | null;
  des_obs?: string | null;
  tipo_transacao?: TipoTransacaoCashback | null;
  dat_transacao?: string | null;
  vlr_extrato?: number | null;

  transactionId?: string | number | null;
  description?: string | null;
  operation?: TipoTransacaoCashback | null;
  eventDate?: string | null;
  value?: number | null;
}

/** A transaction in the form that the app shows, the same for both cashback providers. */
export interface ExtratoCashbackItem {
  /** The transaction's number (NSU). */
  id?: string | number | null | undefined;
  descricao?: string | null | undefined;
  tipo_transacao?: TipoTransacaoCashback | null | undefined;
  /** The date as text. Each cashback provider has its own format. */
  data?: string | null | undefined;
  valor?: number | null | undefined;
}
