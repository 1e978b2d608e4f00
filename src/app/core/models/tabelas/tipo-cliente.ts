/**
 * Codes for customers who are persons, companies, or either kind.
 */
export const TipoCliente = {
  PESSOA_FISICA: 'PF',
  PESSOA_JURIDICA: 'PJ',
  AMBOS: 'AM',
} as const;
export type TipoCliente = (typeof TipoCliente)[keyof typeof TipoCliente];
