import { Injectable } from '@angular/core';
import { filter, fromEvent } from 'rxjs';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'cliente-token';

/** The customer's token: as long as it is stored, somebody is logged in. */
@Injectable({ providedIn: 'root' })
export class ClienteTokenService {
  private readonly token = new StoredText(KEY);

  /** Somebody has logged in or out in another tab; without a key everything was deleted. */
  readonly changedElsewhere$ = fromEvent<StorageEvent>(window, 'storage').pipe(
    filter(({ key }) => key === KEY || key === null),
  );

  /** The empty text when nobody is logged in. */
  getToken(): string {
    return this.token.get();
  }

  /** Tells one login from another, and is none: what is kept on the device for a login alone carries it. */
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
