import { Directive, ElementRef, inject } from '@angular/core';
import { NgxMaskDirective, NgxMaskService } from 'ngx-mask';

const countDigits = (text: string) => text.replace(/\D/g, '').length;

/** Keeps the caret in its place, because ngx-mask moves it to the end of the field after some corrections. */
@Directive({ host: { '(beforeinput)': 'rememberDeletion($event)', '(input)': 'restoreCaret($event)' } })
export abstract class CampoComMascara {
  protected readonly maskService = inject(NgxMaskService);
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  /** How many digits stand before the caret; null if the caret is at the end of the field. */
  private digitsBeforeCaret: number | null = null;
  private isDeletion = false;

  constructor() {
    this.maskService.inputTransformFn = (value) => {
      const caret = this.field.selectionEnd ?? this.field.value.length;
      const within = /\d/.test(this.field.value.slice(caret));
      const text = String(value ?? '');
      const prepared = this.prepare(text, within || this.isDeletion);
      const removed = countDigits(text) - countDigits(prepared);
      this.digitsBeforeCaret = within || removed ? countDigits(this.field.value.slice(0, caret)) - removed : null;
      return prepared;
    };
  }

  /** Changes the text before the mask is applied. `isCorrection` is true unless the customer adds to the end of the text. */
  protected abstract prepare(text: string, isCorrection: boolean): string;

  protected rememberDeletion({ inputType }: InputEvent): void {
    this.isDeletion = inputType.startsWith('delete');
  }

  /** Puts the caret back to its place after the mask has rewritten the text, which may have moved the caret. */
  protected restoreCaret(event: Event): void {
    // Reset this flag, because ngx-mask forgets to do so when the Delete key empties the field. Otherwise the digits
    // typed next would get into a wrong order.
    this.maskService.deletedSpecialCharacter = false;
    if (this.digitsBeforeCaret === null) return;
    // At the start of the field and after the Delete key, put the caret right before the next digit. Otherwise put it
    // right after the previous digit. There may be a blank or a hyphen between these two digits.
    const goesOn =
      !this.digitsBeforeCaret || (event instanceof InputEvent && event.inputType === 'deleteContentForward');
    const start = new RegExp(`^(\\D*\\d){${this.digitsBeforeCaret}}${goesOn ? '\\D*' : ''}`).exec(this.field.value);
    if (start) this.field.setSelectionRange(start[0].length, start[0].length);
  }
}

/** A field for digits. `qorMascara` is its mask. */
@Directive({
  selector: 'input[qorMascara]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorMascara', 'dropSpecialCharacters'] }],
})
export class MascaraDirective extends CampoComMascara {
  /** Changes "5/5/1990", which lacks zeros, to "05/05/1990", and a pasted "1990-05-10" to "10/05/1990". */
  protected override prepare(text: string, isCorrection: boolean): string {
    if (isCorrection) return text;
    return text.replace(/^\s*(\d{4})-(\d\d)-(\d\d)\s*$/, '$3/$2/$1').replace(/(^|\/)(?=\d\/)/g, '$10');
  }
}
