/** Paid online, or on delivery. The table above `TipoPagamento` compares the words for ways to pay. */
export const FormaPagamentoEnum = {
  PRE_PAGO: 'Pre',
  POS_PAGO: 'Pos',
} as const;
export type FormaPagamentoEnum = (typeof FormaPagamentoEnum)[keyof typeof FormaPagamentoEnum];

/** The id of cash among the payment methods. */
export const DINHEIRO = 1;
