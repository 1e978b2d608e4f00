/** Where visitors log in or sign up, and what lies on that way. */
export const isEntrada = (url: string): boolean =>
  /^\/(login|cadastrar|validar-telefone|clientes\/redefinirSenha|termos-uso)\b/.test(url);
