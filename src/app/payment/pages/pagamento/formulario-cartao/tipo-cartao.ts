import { TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';

/**
 * The type of card that a form takes, as in the URL `/pagamento/cartao/:tipo`. The back end has other names for these
 * types: the comment on `TipoPagamento` compares them.
 */
export type TipoCartao = 'Pre' | 'privateLabel' | 'ref';

export const TIPO_PAGAMENTO = {
  Pre: TipoPagamento.CREDITO,
  privateLabel: TipoPagamento.CARTAO_DA_LOJA,
  ref: TipoPagamento.VOUCHER,
} as const;
