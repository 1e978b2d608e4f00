/** The login form's answer. */
export class LoginEvent extends Event {
  constructor(
    /** A document's digits, or the e-mail as typed. */
    readonly username: string,
    readonly password: string,
    /** Empty where the store asks for no captcha. */
    readonly recaptcha: string,
  ) {
    super('Login');
  }
}
