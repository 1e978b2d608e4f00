/**
 * Whether the caret is before the end of the field. Adding punctuation would move the caret then: wait for the field's
 * `change` event.
 */
export const isCorrecao = (campo: EventTarget | null | undefined): boolean =>
  campo instanceof HTMLInputElement && campo.selectionEnd !== campo.value.length;
