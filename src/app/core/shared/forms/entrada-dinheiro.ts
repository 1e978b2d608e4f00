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
  /** True while the customer types digits after a point that was turned into a comma. */
  private isPointTyped = false;

  constructor() {
    // Must run before the mask's own listener: the mask drops every point as a thousands separator.
    this.field.addEventListener('input', (event) => this.readPoints(event), { capture: true });
  }

  protected pressed(): void {
    this.isPressGivingFocus = document.activeElement !== this.field;
  }

  /** Keeps the selection: Safari would replace it with a caret. Later presses may place the caret. */
  protected released(event: Event): void {
    if (this.isPressGivingFocus) event.preventDefault();
  }

  /**
   * Turns a point that the customer has entered into a comma: many phones' keyboards have no comma. The points that the
   * field has written itself stay: its "1.234" becomes "1.23" when the last digit is deleted, which means 123.
   */
  private readPoints({ data, inputType }: InputEvent): void {
    const { value, selectionStart } = this.field;
    const caret = selectionStart ?? value.length;
    let text = this.isPointTyped && caret === value.length ? pointBeforeThreeDigits(value) : value;
    this.isPointTyped = data?.endsWith('.') ? !value.includes(',') : this.isPointTyped && /^\d+$/.test(data ?? '');

    // Password managers send no `data`: the whole text is new.
    if (!inputType?.startsWith('delete') && (data ?? '.').includes('.')) text = commaBeforeCents(text);
    if (text !== value) this.field.setRangeText(text.slice(0, caret + text.length - value.length), 0, caret, 'end');
  }
}

/** "1,234" becomes "1.234": the third digit shows that the point, now a comma, was a thousands separator. */
const pointBeforeThreeDigits = (text: string) => text.replace(/,(?=\d{3}$)/, '.');

/** "50.00" becomes "50,00", and "1,234.50" becomes "1234,50". "1.234" stays. */
const commaBeforeCents = (text: string) => text.replace(/,(?=\d{3}[,.])/g, '').replace(/\.(?=\d{0,2}[^\d.]*$)/, ',');

export const valorDigitado = (digitado: string | number | null): number => Number(digitado) || 0;
