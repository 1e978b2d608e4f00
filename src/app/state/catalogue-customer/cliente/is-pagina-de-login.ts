/**
 * Returns true for the login page and the sign-up page. Also returns true for the pages that customers open during a
 * login or sign-up: terms of use, new password, SMS code.
 */
export const isPaginaDeLogin = (url: string): boolean =>
  /^\/(login|cadastrar|validar-telefone|clientes\/redefinirSenha|termos-uso)\b/.test(url);
