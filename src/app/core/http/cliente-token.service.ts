import { Injectable } from '@angular/core';
import { filter, fromEvent } from 'rxjs';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'cliente-token';

/** The customer's token. The customer is logged in as long as it is stored. */
@Injectable({ providedIn: 'root' })
export class ClienteTokenService {
  private readonly token = new StoredText(KEY);

  /** Emits after a login or logout in another tab. The key is null when the whole storage was cleared. */
  readonly changedElsewhere$ = fromEvent<StorageEvent>(window, 'storage').pipe(
    filter(({ key }) => key === KEY || key === null),
  );

  /** Empty without a login. */
  getToken(): string {
    return this.token.get();
  }

  /** Marks data in the browser's storage as belonging to this login. Too short to log in with. */
  marca(token = this.getToken()): string {
    return token.slice(-8);
  }

  setToken(token: string): void {
    this.token.set(token);
  }

  clearToken(): void {
    this.token.clearOwn();
  }
}
