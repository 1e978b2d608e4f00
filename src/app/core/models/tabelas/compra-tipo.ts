/**
 * Codes that tell an exchange, a return and a normal purchase apart.
 */
export const CompraTipo = {
  TROCA: 'T',
  DEVOLUCAO: 'D',
  COMPRAS: 'N',
} as const;
export type CompraTipo = (typeof CompraTipo)[keyof typeof CompraTipo];
