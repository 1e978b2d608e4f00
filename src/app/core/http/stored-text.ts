import { inject } from '@angular/core';
import { Storage } from '@app/core/environment/tokens';

/** One text of the web view's storage, with a copy in memory; an empty copy counts as none and is read again. */
export class StoredText {
  private readonly storage = inject(Storage);
  private copy = '';

  constructor(private readonly key: string) {}

  get(): string {
    return (this.copy ||= this.storage.getItem(this.key) ?? '');
  }

  /** Reads again what another tab may have stored since, and tells whether it is something else. */
  refresh(): boolean {
    const before = this.copy;
    this.copy = '';
    return this.get() !== before;
  }

  set(text: string): void {
    this.copy = text;
    this.storage.setItem(this.key, text);
  }

  clear(): void {
    this.copy = '';
    this.storage.removeItem(this.key);
  }

  /** The same, but for what another tab has stored since. */
  clearOwn(): void {
    if (this.storage.getItem(this.key) === this.get()) this.clear();
    else this.copy = '';
  }
}
