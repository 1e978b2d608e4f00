/**
 * The back end has two sets of names for the ways to pay; the app's URLs have a third, `TipoCartao`:
 *
 * | paid with                  | `FormaPagamentoEnum`  | `TipoPagamento`              | `TipoCartao`     |
 * | -------------------------- | --------------------- | ---------------------------- | ---------------- |
 * | credit card                | `'Pre'` (online)      | `'credito'`                  | `'Pre'`          |
 * | the store's own card       | `'Pre'`               | `'cartao_da_loja'`           | `'privateLabel'` |
 * | meal voucher               | `'Pre'`               | `'voucher'`                  | `'ref'`          |
 * | debit card (never offered) | `'Pre'`               | `'debito'`                   | none             |
 * | PIX or another wallet      | `'Pre'`               | `'carteira_digital'`         | none             |
 * | cash or a card at the door | `'Pos'` (on delivery) | any but `'carteira_digital'` | none             |
 *
 * `TODOS_PAGAMENTOS` isn't a way to pay, but the key of a list with all methods of paying online or on delivery.
 */
export const TipoPagamento = {
  CREDITO: 'credito',
  DEBITO: 'debito',
  CARTAO_DA_LOJA: 'cartao_da_loja',
  VOUCHER: 'voucher',
  CARTEIRA_DIGITAL: 'carteira_digital',
  TODOS_PAGAMENTOS: 'todos_pagamentos',
} as const;
export type TipoPagamento = (typeof TipoPagamento)[keyof typeof TipoPagamento];
