/** The browser's storage. Where that is closed to the app, or full, a text lasts as long as the page. */
export class DeviceStorage implements Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  private readonly unstored = new Map<string, string>();

  getItem(key: string): string | null {
    try {
      return this.unstored.get(key) ?? localStorage.getItem(key);
    } catch {
      return null;
    }
  }

  setItem(key: string, text: string): void {
    try {
      localStorage.setItem(key, text);
      this.unstored.delete(key);
    } catch {
      this.removeItem(key); // or the next start would find the text before
      this.unstored.set(key, text);
    }
  }

  removeItem(key: string): void {
    this.unstored.delete(key);
    try {
      localStorage.removeItem(key);
    } catch {
      // Nothing is stored there.
    }
  }
}
