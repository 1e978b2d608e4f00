import { chaveDaLoja, dominio, tokenDaLoja, usuarioDaLoja } from '../chaves.ts';
import { registro, umDe } from '../http/formas.ts';
import type { Mundo, Parte } from '../mundo.ts';

/** The store's own record and its customers. */
export class Conta {
  readonly mundo: Mundo;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  /** A customer's token ends with the logout. */
  tokenVale(_token: string): boolean {
    return true;
  }
}

export const conta: Parte = {
  api(api) {
    const login = registro({ domain: umDe(dominio), username: umDe(usuarioDaLoja), key: umDe(chaveDaLoja) });
    api.post('/auth/loja/login', { schema: { body: login } }, () => ({ data: tokenDaLoja }));
  },
};
