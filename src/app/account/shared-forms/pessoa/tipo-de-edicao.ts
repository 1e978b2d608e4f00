/** What the personal-data page lets the customer change; not the customer's own type. */
export const TipoDeEdicao = {
  PessoaFisica: 'PF',
  PessoaJuridica: 'PJ',
  Ambos: 'AMBOS',
} as const;
export type TipoDeEdicao = (typeof TipoDeEdicao)[keyof typeof TipoDeEdicao];
