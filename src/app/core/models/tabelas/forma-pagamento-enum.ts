/** Paid online, or on delivery. */
export const FormaPagamentoEnum = {
  PRE_PAGO: 'Pre',
  POS_PAGO: 'Pos',
} as const;
export type FormaPagamentoEnum = (typeof FormaPagamentoEnum)[keyof typeof FormaPagamentoEnum];
