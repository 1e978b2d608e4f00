/** Why a mobile number is validated. */
export const TipoValidacaoCelular = {
  LOGIN: 'login',
  NUMEROCOMEDICAO: 'numeroComEdicao',
  COMPLETARCADASTRO: 'completarCadastro',
  NUMEROSEMEDICAO: 'numeroSemEdicao',
  CADASTRO: 'cadastro',
} as const;
export type TipoValidacaoCelular = (typeof TipoValidacaoCelular)[keyof typeof TipoValidacaoCelular];
