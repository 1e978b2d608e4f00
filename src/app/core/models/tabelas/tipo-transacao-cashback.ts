/** The kinds of cashback transactions. One cashback provider sends the numbers, the other provider the letters. */
export const TipoTransacaoCashback = {
  CREDITO: 1,
  DEBITO: 2,
  COMPRA_CANCELADA: 3,
  SALDO_VENCIDO: 4,
  CANCELAMENTO: 'C',
  RESGATE: 'R',
  AJUSTE: 'A',
} as const;
export type TipoTransacaoCashback = (typeof TipoTransacaoCashback)[keyof typeof TipoTransacaoCashback];
