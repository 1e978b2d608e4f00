/**
 * Stores texts in the browser's local storage. If that is blocked or full, keeps them in memory until the page is
 * closed.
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

  setItem(key: string, text: string): void {
    try {
      localStorage.setItem(key, text);
      this.unstored.delete(key);
    } catch {
      this.removeItem(key); // else the next start would find the old text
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
