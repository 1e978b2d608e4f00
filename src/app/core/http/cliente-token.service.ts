import { Injectable } from '@angular/core';
import { filter, fromEvent } from 'rxjs';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'cliente-token';

/** The customer's token. The customer is logged in as long as it is stored. */
@Injectable({ providedIn: 'root' })
export class ClienteTokenService {
  private readonly token = new StoredText(KEY);

  /** Emits after a login or logout in another tab. `key` is null if the whole storage was cleared. */
  readonly changedElsewhere$ = fromEvent<StorageEvent>(window, 'storage').pipe(
    filter(({ key }) => key === KEY || key === null),
  );

  /** Returns an empty text if no customer is logged in. */
  getToken(): string {
    return this.token.get();
  }

  /**
   * A mark for stored data that belongs to this login. Only the end of the token, because with the whole token anybody
   * who reads the data could log in.
   */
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
