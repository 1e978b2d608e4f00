import { inject } from '@angular/core';
import { Storage } from '@app/core/environment/tokens';

/** A text in the browser's storage. Keeps a copy in memory, so that the storage needn't be read each time. */
export class StoredText {
  private readonly storage = inject(Storage);
  private copy = '';

  constructor(private readonly key: string) {}

  get(): string {
    return (this.copy ||= this.storage.getItem(this.key) ?? '');
  }

  /** Reads the text from the storage again. Returns true if another tab has changed the text. */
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

  /** Deletes the text unless another tab has changed it. */
  clearOwn(): void {
    if (this.storage.getItem(this.key) === this.get()) this.clear();
    else this.copy = '';
  }
}
