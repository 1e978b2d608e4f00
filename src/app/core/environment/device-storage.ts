/**
 * Stores texts in the browser's local storage. If the local storage is blocked or full, keeps the texts in memory until
 * the page is closed.
 */
export class DeviceStorage implements Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  private readonly unstored = new Map<string, string>();

  getItem(key: string): string | null {
    try {
      return this.unstored.get(key) ?? localStorage.getItem(key);
    } catch {
      return null;
    }
  }

  /** Returns null for what isn't JSON, too: an older release may have stored the text in another form. */
  getJson<Value>(key: string): Value | null {
    try {
      return JSON.parse(this.getItem(key) ?? 'null') as Value | null;
    } catch {
      return null;
    }
  }

  setItem(key: string, text: string): void {
    try {
      localStorage.setItem(key, text);
      this.unstored.delete(key);
    } catch {
      // Delete the old text: the app would otherwise read it at its next start.
      this.removeItem(key);
      this.unstored.set(key, text);
    }
  }

  removeItem(key: string): void {
    this.unstored.delete(key);
    try {
      localStorage.removeItem(key);
    } catch {
      // The storage is blocked, so it holds nothing to remove.
    }
  }
}
