/** How a pick-up place is shown: its address, its note, or not at all. */
export const TipoExibicaoRetirada = {
  ENDERECO: 1,
  OBSERVACAO: 2,
  NENHUM: 3,
} as const;
export type TipoExibicaoRetirada = (typeof TipoExibicaoRetirada)[keyof typeof TipoExibicaoRetirada];
