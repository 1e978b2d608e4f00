/** How a coupon or code counts: percentage or fixed value. */
export const TipoCupom = {
  PORCENTAGEM: 'P',
  VALOR: 'V',
} as const;
export type TipoCupom = (typeof TipoCupom)[keyof typeof TipoCupom];
