/** Groups of payment methods; the last one gathers all of a side. */
export const TipoPagamento = {
  CREDITO: 'credito',
  DEBITO: 'debito',
  CARTAO_DA_LOJA: 'cartao_da_loja',
  VOUCHER: 'voucher',
  CARTEIRA_DIGITAL: 'carteira_digital',
  TODOS_PAGAMENTOS: 'todos_pagamentos',
} as const;
export type TipoPagamento = (typeof TipoPagamento)[keyof typeof TipoPagamento];
