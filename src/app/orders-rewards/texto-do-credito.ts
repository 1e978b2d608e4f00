import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/** Returns a text such as "R$ 10,00 | Produto em falta", or only the amount if there is no reason. */
export const textoDoCredito = (valor: number, motivo: string | null | undefined): string =>
  [dinheiro(valor), motivo].filter(Boolean).join(' | ');
