import { chaveDaLoja, dominio, usuarioDaLoja } from '../chaves.ts';
import type { Exemplo } from '../exemplo.ts';

export const exemplosDaConta: Exemplo[] = [
  { chamada: 'POST /auth/loja/login', corpo: { domain: dominio, username: usuarioDaLoja, key: chaveDaLoja } },
];
