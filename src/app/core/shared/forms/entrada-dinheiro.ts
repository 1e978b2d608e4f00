import { Directive, ElementRef, inject } from '@angular/core';
import { NgxMaskDirective, provideNgxMask } from 'ngx-mask';

const mask = provideNgxMask({
  prefix: 'R$ ',
  thousandSeparator: '.',
  decimalMarker: ',',
  leadZero: true,
  allowNegativeNumbers: false,
});

/**
 * A field for an amount of money: `<input qorDinheiro="separator.2">`. The customer sees "R$ 1.234,56". The form control
 * holds the text "1234.56", which `valorDigitado` converts to a number.
 *
 * The press or the Tab key that gives the field the focus selects the whole amount, so that typing replaces it.
 */
@Directive({
  selector: 'input[qorDinheiro]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorDinheiro'] }],
  providers: [mask],
  host: {
    inputmode: 'decimal',
    autocomplete: 'off',
    '(mousedown)': 'pressed()',
    '(focus)': 'field.select()',
    '(mouseup)': 'released($event)',
  },
})
export class DinheiroDirective {
  protected readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  private isPressGivingFocus = false;

  protected pressed(): void {
    this.isPressGivingFocus = document.activeElement !== this.field;
  }

  /** Keeps the selection: Safari would replace it with a caret. Later presses may place the caret. */
  protected released(event: Event): void {
    if (this.isPressGivingFocus) event.preventDefault();
  }
}

export const valorDigitado = (digitado: string | number | null): number => Number(digitado) || 0;
