/** The document for a purchase: receipt, invoice, or the one that the customer chooses. */
export const TipoFiscal = {
  CUPOM_FISCAL: 'CF',
  NOTA_FISCAL: 'NF',
  AMBOS: 'AM',
} as const;
export type TipoFiscal = (typeof TipoFiscal)[keyof typeof TipoFiscal];
