import { TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';

/**
 * The kind of card that a form takes, as in the address `/pagamento/cartao/:tipo`. The table above `TipoPagamento` compares
 * it with the back end's words.
 */
export type TipoCartao = 'Pre' | 'privateLabel' | 'ref';

export const TIPO_PAGAMENTO = {
  Pre: TipoPagamento.CREDITO,
  privateLabel: TipoPagamento.CARTAO_DA_LOJA,
  ref: TipoPagamento.VOUCHER,
} as const;
