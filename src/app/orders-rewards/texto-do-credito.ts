import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/** "R$ 10,00 | Produto em falta"; some have no reason. */
export const textoDoCredito = (valor: number, motivo: string | null | undefined): string =>
  [dinheiro(valor), motivo].filter(Boolean).join(' | ');
