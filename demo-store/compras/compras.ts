import type { Mundo, Parte } from '../mundo.ts';

/** Carts, delivery and purchases. */
export class Compras {
  readonly mundo: Mundo;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }
}

export const compras: Parte = {};
