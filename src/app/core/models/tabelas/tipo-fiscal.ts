/**
 * Codes for the two kinds of fiscal document, or both.
 */
export const TipoFiscal = {
  CUPOM_FISCAL: 'CF',
  NOTA_FISCAL: 'NF',
  AMBOS: 'AM',
} as const;
export type TipoFiscal = (typeof TipoFiscal)[keyof typeof TipoFiscal];
