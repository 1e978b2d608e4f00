/*
 * Checks that corrections within a masked field keep the digits in order and the caret in its
 * place. Each row sets a text and a selection, then plays its keys as a browser would:
 * `beforeinput`, the change of the text, `input`. The directive and the mask react to these
 * events, and the next key starts wherever they have left the caret. The last test replaces the
 * whole text instead.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { provideNgxMask } from 'ngx-mask';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { Masks } from '@app/core/shared/forms/masks';

/**
 * With `dropSpecialCharacters` off, the control holds the same text as the field, punctuation
 * included.
 */
@Component({
  imports: [MascaraDirective, ReactiveFormsModule],
  providers: [provideNgxMask()],
  template: `<input [qorMascara]="mask" [dropSpecialCharacters]="false" [formControl]="valor" />`,
})
class PageComponent {
  mask = '';
  readonly valor = new FormControl('');
}

const cpfCnpj = `${Masks.cpf}||${Masks.cnpj}`;
const validade = '00/0000||00/00';

// "<" is Backspace, ">" is Delete, "|" is the caret, and "[…]" is selected.
it.each([
  [Masks.data, '10/05/199|0', '<2', '10/05/1920'],
  [Masks.data, '10/05/19|90', '>2', '10/05/1920'],
  [Masks.data, '10/05/19[9]0', '2', '10/05/1920'],
  [Masks.data, '[10]/05/1990', '31', '31/05/1990'],
  [Masks.data, '|', '5/5/1990', '05/05/1990'],
  [Masks.data, '|', '5/5/<<<<<25/12/1990', '25/12/1990'],
  [cpfCnpj, '529.9|82.247-25', '>1', '529.912.247-25'],
  [cpfCnpj, '529.[982].247-25', '123', '529.123.247-25'],
  [cpfCnpj, '529.98|2.247-25', '<1', '529.912.247-25'],
  [cpfCnpj, '11.222.333/0|001-81', '>7', '11.222.333/0701-81'],
  [validade, '1|2/2028', '>1', '11/2028'],
  [validade, '|', '1/28', '01/28'],
])('%s: in "%s", the keys "%s" make "%s"', async (mask, before, keys, after) => {
  const fixture = TestBed.createComponent(PageComponent);
  const { valor } = fixture.componentInstance;
  fixture.componentInstance.mask = mask;
  valor.setValue(before.replace(/[[|\]]/g, ''));
  await fixture.whenStable();
  const input = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
  input.focus();
  // The end is one less than the place of "]", because "[" is gone from the field: "10/05/19[9]0"
  // selects from 8 to 9.
  input.setSelectionRange(before.search(/[[|]/), before.includes(']') ? before.indexOf(']') - 1 : before.indexOf('|'));
  for (const key of keys) {
    // Read anew for each key, because the directive may have moved the caret.
    const [start, end] = [input.selectionStart ?? 0, input.selectionEnd ?? 0];
    const inputType = { '<': 'deleteContentBackward', '>': 'deleteContentForward' }[key] ?? 'insertText';
    // Without this event's default action, a browser wouldn't change the text.
    expect(input.dispatchEvent(new InputEvent('beforeinput', { inputType, cancelable: true }))).toBe(true);
    // Counts on a bare caret, as in the rows that delete: with a selection, this would remove one
    // character too many.
    if (key === '<') input.setRangeText('', start - 1, end, 'end');
    else if (key === '>') input.setRangeText('', start, end + 1, 'end');
    else input.setRangeText(key, start, end, 'end');
    input.dispatchEvent(new InputEvent('input', { inputType }));
  }
  expect([input.value, valor.value]).toEqual([after, after]);
});

it('understands a date that is pasted or filled in by the browser', async () => {
  const fixture = TestBed.createComponent(PageComponent);
  fixture.componentInstance.mask = Masks.data;
  await fixture.whenStable();
  const input = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
  for (const text of ['1990-05-10', '10.05.1990', '10/5/1990']) {
    // This puts the caret at the end, and no deletion came before, so `prepare` may reorder the
    // date or add a zero.
    input.value = text;
    input.dispatchEvent(new Event('input'));
    expect(input.value).toBe('10/05/1990');
  }
});
