import { Injectable } from '@angular/core';
import { filter, fromEvent, map, merge, switchMap, tap } from 'rxjs';
import { descongelou$ } from '@app/core/http/outras-abas';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'cliente-token';

/** The customer is logged in as long as the token is stored. */
@Injectable({ providedIn: 'root' })
export class ClienteTokenService {
  private readonly token = new StoredText(KEY);

  /** Emits after a login or logout in another tab, or while this page was frozen. */
  readonly changedElsewhere$ = merge(
    // The event's `key` is null if the whole storage was cleared.
    fromEvent<StorageEvent>(window, 'storage').pipe(filter(({ key }) => key === KEY || key === null)),
    fromEvent(window, 'pagehide').pipe(
      map(() => this.getToken()),
      switchMap((before) =>
        descongelou$.pipe(
          tap(() => this.token.refresh()),
          filter(() => this.getToken() !== before),
        ),
      ),
    ),
  );

  /** Returns an empty text if no customer is logged in. */
  getToken(): string {
    return this.token.get();
  }

  /**
   * Returns a short text that identifies the present login. It is stored with data that belongs to this login. The text
   * is only the end of the token, because anybody who reads the whole token could log in with it.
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
