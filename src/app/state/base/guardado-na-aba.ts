/** Saves a value for this tab of the browser, so that a reload doesn't lose it. */
export const guardarNaAba = (key: string, value: unknown): void => {
  try {
    sessionStorage.setItem(key, JSON.stringify(value));
  } catch {
    // Ignore the error: the value is still in the state, and only a reload would lose it.
  }
};

/** Returns the value that `guardarNaAba` has saved in this tab, or null. Dates in it have become text. */
export const lerDaAba = <Value>(key: string): Value | null => {
  try {
    return JSON.parse(sessionStorage.getItem(key) ?? 'null') as Value | null;
  } catch {
    return null;
  }
};
