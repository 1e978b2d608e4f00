/** A page's own code comes late on a busy machine; who waits in vain pays for it. */
export const PACIENCIA = 10_000;

/** Asks again until it holds. */
export const espero = <Value>(condicao: () => Value) => vi.waitFor(condicao, PACIENCIA);
