/** The document that the store issues for a purchase: a receipt, an invoice, or whichever the customer chooses. */
export const TipoFiscal = {
  CUPOM_FISCAL: 'CF',
  NOTA_FISCAL: 'NF',
  AMBOS: 'AM',
} as const;
export type TipoFiscal = (typeof TipoFiscal)[keyof typeof TipoFiscal];
