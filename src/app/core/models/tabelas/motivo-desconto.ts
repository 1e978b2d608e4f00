/**
 * Ids of the reasons for a discount, such as a promotion, cashback or a coupon.
 */
export const MotivoDesconto = {
  MOTIVO_PROMOCAO: 1,
  MOTIVO_RESSARCIMENTO: 2,
  MOTIVO_TROCA_DEVOLUCAO: 3,
  MOTIVO_CASHBACK: 4,
  MOTIVO_FIDELIDADE: 5,
  MOTIVO_CUPOM: 6,
} as const;
export type MotivoDesconto = (typeof MotivoDesconto)[keyof typeof MotivoDesconto];
