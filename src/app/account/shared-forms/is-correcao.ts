/**
 * Returns true if the caret isn't at the end of the field. Callers add no punctuation then, because that would move the
 * caret.
 */
export const isCorrecao = (campo: EventTarget | null | undefined): boolean =>
  campo instanceof HTMLInputElement && campo.selectionEnd !== campo.value.length;
