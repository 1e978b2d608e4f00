/** Why the customer types a code from an SMS: to log in, to sign up, or to validate a new or an old mobile number. */
export const TipoValidacaoCelular = {
  LOGIN: 'login',
  NUMEROCOMEDICAO: 'numeroComEdicao',
  COMPLETARCADASTRO: 'completarCadastro',
  NUMEROSEMEDICAO: 'numeroSemEdicao',
  CADASTRO: 'cadastro',
} as const;
export type TipoValidacaoCelular = (typeof TipoValidacaoCelular)[keyof typeof TipoValidacaoCelular];
