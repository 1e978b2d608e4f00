/** The longest time that a test waits, in ms. Long, because code loads slowly on a busy machine. */
export const PACIENCIA = 30_000;

/**
 * Repeats `condicao` until it doesn't throw, and returns its result. After a timeout, the error shows the line of the
 * test that waited.
 */
export const espero = <Value>(condicao: () => Value) => {
  const { stack } = new Error();
  return vi.waitFor(condicao, PACIENCIA).catch((error: unknown) => {
    throw Object.assign(error as Error, { stack });
  });
};
