/**
 * Ids of the forms of delivery: delivery, pick-up and `TIPO_AUTONOMA`.
 */
export const FormaEntrega = {
  TIPO_ENTREGA: 1,
  TIPO_RETIRADA: 2,
  TIPO_AUTONOMA: 3,
} as const;
export type FormaEntrega = (typeof FormaEntrega)[keyof typeof FormaEntrega];
