/** How a returned product is made good. */
export const RessarcimentoOptions = [
  { value: 'C', text: 'Cupom de Desconto' },
  { value: 'D', text: 'Estorno do valor pago' },
] as const;
