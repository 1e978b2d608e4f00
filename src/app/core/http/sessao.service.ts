import { Injectable } from '@angular/core';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'sessao-id';

/** Stores the id of the anonymous session, to which a visitor's cart belongs. */
@Injectable({ providedIn: 'root' })
export class SessaoService {
  private readonly sessaoId = new StoredText(KEY);

  /** Returns an empty text if there is no session. */
  getSessaoId(): string {
    return this.sessaoId.get();
  }

  setSessaoId(id: string): void {
    this.sessaoId.set(id);
  }

  /**
   * Returns true if another tab has deleted the session. That happens after a logout, or after a login when the
   * customer has chosen which of two carts to keep.
   */
  endedElsewhere(): boolean {
    return this.sessaoId.refresh() && !this.sessaoId.get();
  }

  clearSessaoId(): void {
    this.sessaoId.clear();
  }
}
