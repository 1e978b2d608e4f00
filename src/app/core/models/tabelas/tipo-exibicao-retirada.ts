/** The text that describes a store for pick-up: the store's address, its note, or only its name. */
export const TipoExibicaoRetirada = {
  ENDERECO: 1,
  OBSERVACAO: 2,
  NENHUM: 3,
} as const;
export type TipoExibicaoRetirada = (typeof TipoExibicaoRetirada)[keyof typeof TipoExibicaoRetirada];
