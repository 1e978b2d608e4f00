import type { Mundo, Parte } from '../mundo.ts';

/** Lists, recipes, banners, pages and notifications. */
export class Conteudo {
  readonly mundo: Mundo;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }
}

export const conteudo: Parte = {};
