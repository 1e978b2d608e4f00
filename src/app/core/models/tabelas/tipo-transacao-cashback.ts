/** There are two cashback providers: one sends the numbers, the other the letters. */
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
