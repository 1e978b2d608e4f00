/**
 * True for the pages of login and sign-up, and for the pages that customers open in between: terms of use, new
 * password, code by SMS.
 */
export const isPaginaDeLogin = (url: string): boolean =>
  /^\/(login|cadastrar|validar-telefone|clientes\/redefinirSenha|termos-uso)\b/.test(url);
