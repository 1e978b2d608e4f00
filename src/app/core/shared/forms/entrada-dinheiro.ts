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
   * Turns the point of "50.00" or "1.5" into a comma: many phones' keyboards have no comma. Only points that the customer
   * has just entered count: the field's own "1.234" becomes "1.23" when its last digit is deleted, which means 123.
   */
  private readPoints({ data, inputType }: InputEvent): void {
    const { value, selectionStart } = this.field;
    const caret = selectionStart ?? value.length;
    let text = value;
    // A third digit shows that the point was a thousands separator: "1.23" has become "1.234".
    if (this.isPointTyped && caret === value.length) text = text.replace(/,(?=\d{3}$)/, '.');
    this.isPointTyped = data?.endsWith('.') ? !value.includes(',') : this.isPointTyped && /^\d+$/.test(data ?? '');

    // Password managers send no `data`: the whole text is new.
    if (!inputType?.startsWith('delete') && (data ?? '.').includes('.'))
      text = text.replace(/,(?=\d{3}[,.])/g, '').replace(/\.(?=\d{0,2}[^\d.]*$)/, ',');
    if (text !== value) this.field.setRangeText(text.slice(0, caret + text.length - value.length), 0, caret, 'end');
  }
}

export const valorDigitado = (digitado: string | number | null): number => Number(digitado) || 0;
