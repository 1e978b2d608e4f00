/**
 * The same name serves as a value and as the union `'PF' | 'PJ' | 'AMBOS'`.
 */
export const TipoDeEdicao = {
  PessoaFisica: 'PF',
  PessoaJuridica: 'PJ',
  Ambos: 'AMBOS',
} as const;
export type TipoDeEdicao = (typeof TipoDeEdicao)[keyof typeof TipoDeEdicao];
