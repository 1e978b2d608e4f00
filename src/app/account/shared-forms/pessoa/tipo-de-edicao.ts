/** The data that a page lets the customer edit: a person's data, a company's data, or both. */
export const TipoDeEdicao = {
  PessoaFisica: 'PF',
  PessoaJuridica: 'PJ',
  Ambos: 'AMBOS',
} as const;
export type TipoDeEdicao = (typeof TipoDeEdicao)[keyof typeof TipoDeEdicao];
