/** Whether the caret is before the end of the field. Masking the text then would move the caret: wait for `change`. */
export const isCorrecao = (campo: EventTarget | null | undefined): boolean =>
  campo instanceof HTMLInputElement && campo.selectionEnd !== campo.value.length;
