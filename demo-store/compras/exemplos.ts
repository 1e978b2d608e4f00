import type { Exemplo } from '../exemplo.ts';

export const exemplosDeCompras: Exemplo[] = [];
