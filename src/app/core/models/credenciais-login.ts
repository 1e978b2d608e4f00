/** What a login sends; it also checks a customer's current password. */
export interface CredenciaisLogin {
  /** The empty text where the store asks for no captcha. */
  captchaToken: string;
  /** An e-mail, or the digits of a CPF or CNPJ. */
  usuario: string;
  password: string;
}
