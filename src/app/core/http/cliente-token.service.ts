import { Injectable } from '@angular/core';
import { StoredText } from '@app/core/http/stored-text';

/** The customer's token: as long as it is stored, somebody is logged in. */
@Injectable({ providedIn: 'root' })
export class ClienteTokenService {
  private readonly token = new StoredText('cliente-token');

  /** The empty text when nobody is logged in. */
  getToken(): string {
    return this.token.get();
  }

  setToken(token: string): void {
    this.token.set(token);
  }

  clearToken(): void {
    this.token.clear();
  }
}
