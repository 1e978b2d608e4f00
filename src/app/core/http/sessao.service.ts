import { Injectable } from '@angular/core';
import { StoredText } from '@app/core/http/stored-text';

/** The id that binds an anonymous customer's cart. */
@Injectable({ providedIn: 'root' })
export class SessaoService {
  private readonly sessaoId = new StoredText('sessao-id');

  /** The empty text when there is none. */
  getSessaoId(): string {
    return this.sessaoId.get();
  }

  setSessaoId(id: string): void {
    this.sessaoId.set(id);
  }

  clearSessaoId(): void {
    this.sessaoId.clear();
  }
}
