/** Whether `valor` of a coupon or discount is a percentage or an amount. */
export const TipoCupom = {
  PORCENTAGEM: 'P',
  VALOR: 'V',
} as const;
export type TipoCupom = (typeof TipoCupom)[keyof typeof TipoCupom];
