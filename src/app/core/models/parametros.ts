/** The store's switches. */
export interface Parametros {
  exige_autenticacao: boolean;
  multiplos_cds: boolean;
  selecao_cd_obrigatorio: boolean;
  permitir_carrinho_anonimo: boolean;
  /** Failed online payments after which only payment on delivery is left. */
  limite_tentativas_pre_pago: number;
  /** Mobile numbers are validated with a code by SMS. */
  pin_ativo: boolean;
}
