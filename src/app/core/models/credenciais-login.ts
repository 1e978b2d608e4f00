export interface CredenciaisLogin {
  /** Empty if the store uses no captcha. */
  captchaToken: string;
  /** An e-mail, or the digits of a CPF or CNPJ. */
  usuario: string;
  password: string;
}
