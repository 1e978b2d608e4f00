export class LoginEvent extends Event {
  constructor(
    /** The digits of a CPF or CNPJ, or an e-mail as typed. */
    readonly username: string,
    readonly password: string,
    /** Empty if the store uses no captcha. */
    readonly recaptcha: string,
  ) {
    super('Login');
  }
}
