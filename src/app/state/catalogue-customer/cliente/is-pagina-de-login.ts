/** The pages on which visitors log in or sign up, and those that lie on the way. */
export const isPaginaDeLogin = (url: string): boolean =>
  /^\/(login|cadastrar|validar-telefone|clientes\/redefinirSenha|termos-uso)\b/.test(url);
