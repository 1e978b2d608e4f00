export interface Parametros {
  exige_autenticacao: boolean;
  multiplos_cds: boolean;
  selecao_cd_obrigatorio: boolean;
  permitir_carrinho_anonimo: boolean;
  /** After this many failed online payments, the customer can only pay on delivery. */
  limite_tentativas_pre_pago: number;
  /** True if customers must validate their mobile number with a code sent by SMS. */
  pin_ativo: boolean;
}
