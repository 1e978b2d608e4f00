/** Paid online (`Pre`) or on delivery (`Pos`). */
export const FormaPagamentoEnum = {
  PRE_PAGO: 'Pre',
  POS_PAGO: 'Pos',
} as const;
export type FormaPagamentoEnum = (typeof FormaPagamentoEnum)[keyof typeof FormaPagamentoEnum];

/** The id of the payment method "cash". */
export const DINHEIRO = 1;
