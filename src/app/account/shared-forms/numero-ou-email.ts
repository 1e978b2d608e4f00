import { type FormControl } from '@angular/forms';

/**
 * Adds punctuation to a number in a field that also takes e-mail addresses. If the text turns out to be an address, the
 * field shows again what was typed, because an address may begin with digits, dots and hyphens.
 */
export class NumeroOuEmail {
  /** The number as last written into the field, with added punctuation. Empty while the field shows what was typed. */
  private pontuado = '';
  /** What the customer has typed to get `pontuado`. */
  private digitado = '';

  /** `pontuar` returns a number with its punctuation, whatever punctuation it had before, and null for other texts. */
  constructor(private readonly pontuar: (texto: string) => string | null) {}

  /** `campo` is the field while the customer types in it. Without `campo`, the text is taken as complete. */
  atualizar(control: FormControl<string>, campo?: EventTarget | null): void {
    // Add no punctuation if the caret isn't at the end of the field, because that would move the caret.
    if (campo instanceof HTMLInputElement && campo.selectionEnd !== campo.value.length) return;
    const texto = control.value.trim(); // a phone's keyboard adds a space after a suggestion
    let digitado = texto;
    if (texto.startsWith(this.pontuado)) digitado = this.digitado + texto.slice(this.pontuado.length);
    else if (!/[a-z@]/i.test(texto)) digitado = texto.replace(/\D/g, ''); // a digit was deleted
    // "1990-" is probably the start of an address. Should it be a number, its punctuation is added at the end.
    const talvezEmail = Boolean(campo) && /^\d{1,5}[.-]/.test(digitado);
    this.pontuado = (!talvezEmail && this.pontuar(digitado)) || '';
    this.digitado = this.pontuado && digitado;
    const novo = this.pontuado || digitado;
    if (novo !== control.value) control.setValue(novo);
  }
}
