/** In ms. Long, because code loads slowly on a busy machine; a passing test never waits for all of it. */
export const PACIENCIA = 30_000;

/** Tries `condicao` until it doesn't throw. A failure names the line of the test that waited. */
export const espero = <Value>(condicao: () => Value) => {
  const { stack } = new Error();
  return vi.waitFor(condicao, PACIENCIA).catch((error: unknown) => {
    throw Object.assign(error as Error, { stack });
  });
};
