import type { Exemplo } from '../exemplo.ts';

export const exemplosDeCatalogo: Exemplo[] = [];
