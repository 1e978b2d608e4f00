import { type Provider } from '@angular/core';
import { provideNgxMask } from 'ngx-mask';

/**
 * For a component whose `<input mask="separator.2">` takes an amount: "R$ 1.234,56", never below zero. The control
 * then holds text ("1234.56"), which `valorDigitado` reads.
 */
export const provideEntradaDinheiro = (): Provider[] =>
  provideNgxMask({
    prefix: 'R$ ',
    thousandSeparator: '.',
    decimalMarker: ',',
    leadZero: true,
    allowNegativeNumbers: false,
  }) as Provider[];

/** 0 for an empty field. */
export const valorDigitado = (digitado: string | number | null): number => Number(digitado) || 0;
