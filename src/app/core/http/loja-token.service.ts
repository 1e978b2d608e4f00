import { Injectable } from '@angular/core';
import { StoredText } from '@app/core/http/stored-text';

/** The store's token, sent while nobody is logged in. */
@Injectable({ providedIn: 'root' })
export class LojaTokenService {
  private readonly token = new StoredText('qor-token');

  getToken(): string {
    return this.token.get();
  }

  setToken(token: string): void {
    this.token.set(token);
  }
}
