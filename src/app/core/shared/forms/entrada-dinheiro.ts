import { type Provider } from '@angular/core';
import { provideNgxMask } from 'ngx-mask';

/**
 * Sets up the mask of an `<input mask="separator.2">` for an amount of money. The customer sees "R$ 1.234,56". The form
 * control holds the text "1234.56", which `valorDigitado` converts to a number.
 */
export const provideEntradaDinheiro = (): Provider[] =>
  provideNgxMask({
    prefix: 'R$ ',
    thousandSeparator: '.',
    decimalMarker: ',',
    leadZero: true,
    allowNegativeNumbers: false,
  }) as Provider[];

export const valorDigitado = (digitado: string | number | null): number => Number(digitado) || 0;
