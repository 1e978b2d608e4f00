import type { Mundo, Parte } from '../mundo.ts';

/** What the store sells, at the prices of each centre. */
export class Catalogo {
  readonly mundo: Mundo;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }
}

export const catalogo: Parte = {};
