import type { Exemplo } from '../exemplo.ts';

export const exemplosDeConteudo: Exemplo[] = [];
