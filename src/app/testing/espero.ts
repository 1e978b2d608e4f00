/** A page's own code comes late on a busy machine; who waits in vain pays for it. */
export const PACIENCIA = 30_000;

/** Asks again until it holds. Its failure names the line that waited in vain. */
export const espero = <Value>(condicao: () => Value) => {
  const { stack } = new Error();
  return vi.waitFor(condicao, PACIENCIA).catch((error: unknown) => {
    throw Object.assign(error as Error, { stack });
  });
};
