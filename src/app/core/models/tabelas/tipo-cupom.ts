/**
 * Whether a coupon's discount is a percentage or an amount.
 */
export const TipoCupom = {
  PORCENTAGEM: 'P',
  VALOR: 'V',
} as const;
export type TipoCupom = (typeof TipoCupom)[keyof typeof TipoCupom];
