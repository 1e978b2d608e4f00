import { Injectable } from '@angular/core';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'sessao-id';

/** The id of an anonymous session: a visitor's cart belongs to it. */
@Injectable({ providedIn: 'root' })
export class SessaoService {
  private readonly sessaoId = new StoredText(KEY);

  /** Empty without a session. */
  getSessaoId(): string {
    return this.sessaoId.get();
  }

  setSessaoId(id: string): void {
    this.sessaoId.set(id);
  }

  /** Whether another tab has deleted the session: it does so once the customer has chosen which cart to keep. */
  endedElsewhere(): boolean {
    return this.sessaoId.refresh() && !this.sessaoId.get();
  }

  clearSessaoId(): void {
    this.sessaoId.clear();
  }
}
