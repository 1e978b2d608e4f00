import { type Provider } from '@angular/core';
import { provideNgxMask } from 'ngx-mask';

/**
 * For a component with an `<input mask="separator.2">` for an amount of money. The customer sees "R$ 1.234,56"; the
 * control holds the text "1234.56", which `valorDigitado` converts. Amounts can't be negative.
 */
export const provideEntradaDinheiro = (): Provider[] =>
  provideNgxMask({
    prefix: 'R$ ',
    thousandSeparator: '.',
    decimalMarker: ',',
    leadZero: true,
    allowNegativeNumbers: false,
  }) as Provider[];

/** Returns 0 for an empty field. */
export const valorDigitado = (digitado: string | number | null): number => Number(digitado) || 0;
