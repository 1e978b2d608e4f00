/**
 * Choices for a refund: a discount coupon, or the money back.
 */
export const RessarcimentoOptions = [
  { value: 'C', text: 'Cupom de Desconto' },
  { value: 'D', text: 'Estorno do valor pago' },
] as const;
