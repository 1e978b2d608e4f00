import { Injectable } from '@angular/core';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'sessao-id';

/** The id of the anonymous session, to which a visitor's cart belongs. */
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
   * True if another tab has deleted the session, for example after the customer has logged in there and chosen between
   * the cart from before the login and an earlier one.
   */
  endedElsewhere(): boolean {
    return this.sessaoId.refresh() && !this.sessaoId.get();
  }

  clearSessaoId(): void {
    this.sessaoId.clear();
  }
}
