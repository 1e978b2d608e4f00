/** The data that the page lets the customer edit. A company has both kinds. */
export const TipoDeEdicao = {
  PessoaFisica: 'PF',
  PessoaJuridica: 'PJ',
  Ambos: 'AMBOS',
} as const;
export type TipoDeEdicao = (typeof TipoDeEdicao)[keyof typeof TipoDeEdicao];
