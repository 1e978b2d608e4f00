/** Whoever corrects a digit within a field would lose the place if it were masked: that waits until they leave it. */
export const isCorrecao = (campo: EventTarget | null | undefined): boolean =>
  campo instanceof HTMLInputElement && campo.selectionEnd !== campo.value.length;
