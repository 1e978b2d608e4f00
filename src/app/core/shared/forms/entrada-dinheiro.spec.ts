/*
 * Checks the money field within a small host component, from the events of the input to the number
 * that `valorDigitado` makes of the control's value. One test replaces the whole text at once, one
 * enters it key by key, and one plays presses and focus changes to see what is selected. Each of
 * them starts from a new field that shows "R$ 0,00".
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { DinheiroDirective, valorDigitado } from '@app/core/shared/forms/entrada-dinheiro';

@Component({
  imports: [DinheiroDirective, ReactiveFormsModule],
  template: `<input qorDinheiro="separator.2" [formControl]="valor" />`,
})
class PageComponent {
  readonly valor = new FormControl<string | number | null>(0);
}

describe('money entry', () => {
  const setup = async () => {
    const fixture = TestBed.createComponent(PageComponent);
    await fixture.whenStable();
    const input = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
    return { fixture, input };
  };

  it('shows reais and hands on a number', async () => {
    const { fixture, input } = await setup();
    const { valor } = fixture.componentInstance;
    expect(input.value).toBe('R$ 0,00');

    for (const [typed, shown, value] of [
      ['1234,56', 'R$ 1.234,56', 1234.56],
      ['-3', 'R$ 3', 3],
      ['R$ 50.00', 'R$ 50,00', 50],
      ['1.234', 'R$ 1.234', 1234],
      ['1,234.56', 'R$ 1.234,56', 1234.56],
      ['R$ 5.0.', 'R$ 50,', 50], // a point typed over the last two digits of "R$ 5.000"
      ['', '', 0],
    ] as const) {
      // A plain `Event` has no `data`, so the directive takes the whole text as new. In "1,234.56"
      // the comma goes, because three digits and a point follow it, and the point becomes the
      // decimal comma.
      input.value = typed;
      input.dispatchEvent(new Event('input'));
      expect([input.value, valorDigitado(valor.value)]).toEqual([shown, value]);
    }
    valor.setValue(87.3);
    await fixture.whenStable();
    expect([input.value, valorDigitado(valor.value)]).toEqual(['R$ 87,30', 87.3]);
  });

  // "<" is Backspace. Some phones' keyboards have a point, but no comma.
  it.each([
    ['50.00', 'R$ 50,00', 50],
    ['1.5', 'R$ 1,5', 1.5],
    ['12.50.0', 'R$ 12,50', 12.5],
    ['1.234.567.89', 'R$ 1.234.567,89', 1_234_567.89],
    ['1234<', 'R$ 123', 123],
    ['1234<<.5', 'R$ 12,5', 12.5],
  ])('reads a point as the customer means it: %s', async (keys, shown, value) => {
    const { fixture, input } = await setup();
    // The focus selects "R$ 0,00", so the first key replaces it.
    input.focus();
    // Single keys matter, because the directive remembers a typed point: "1.23" shows as "1,23",
    // until a 4 reveals thousands and makes it "1.234".
    for (const key of keys) {
      const [start, end] = [input.selectionStart ?? 0, input.selectionEnd ?? 0];
      const isBackspace = key === '<';
      input.setRangeText(isBackspace ? '' : key, isBackspace ? start - 1 : start, end, 'end');
      const entered = isBackspace ? { inputType: 'deleteContentBackward' } : { inputType: 'insertText', data: key };
      input.dispatchEvent(new InputEvent('input', entered));
    }
    expect([input.value, valorDigitado(fixture.componentInstance.valor.value)]).toEqual([shown, value]);
  });

  // Safari replaces the selection with a caret when the press ends, unless `mouseup` is prevented.
  it('selects the whole amount with the focus, and lets only later presses place the caret', async () => {
    const { input } = await setup();
    const press = () => {
      input.dispatchEvent(new MouseEvent('mousedown'));
      input.focus();
      // `dispatchEvent` returns false if a listener has prevented the default action, which needs
      // a cancelable event.
      const placesCaret = input.dispatchEvent(new MouseEvent('mouseup', { cancelable: true }));
      return { placesCaret, selected: input.value.slice(input.selectionStart ?? 0, input.selectionEnd ?? 0) };
    };
    expect(press()).toEqual({ placesCaret: false, selected: 'R$ 0,00' });
    // The field keeps the focus here, so the next press selects nothing again and may place the
    // caret.
    input.setSelectionRange(4, 4);
    expect(press()).toEqual({ placesCaret: true, selected: '' });

    input.blur();
    input.focus(); // by the Tab key
    expect(press()).toEqual({ placesCaret: true, selected: 'R$ 0,00' });
  });
});
