import { inject, Injectable } from '@angular/core';
import { defer, EMPTY, map, type Observable, of, share, tap } from 'rxjs';
import { LojaApiService } from '@app/core/api/clients/loja-api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { StoredText } from '@app/core/http/stored-text';

/** The store's own token. Requests of visitors carry this token, because visitors have none of their own. */
@Injectable({ providedIn: 'root' })
export class LojaTokenService {
  private readonly lojaApiService = inject(LojaApiService);
  private readonly environment = inject(ENVIRONMENT);
  private readonly token = new StoredText('qor-token');
  private readonly novo$ = defer(() => this.pedir()).pipe(share());

  getToken(): string {
    return this.token.get();
  }

  setToken(token: string): void {
    this.token.set(token);
  }

  /** Emits the stored token. At the app's first start, gets a new token and emits that. */
  conectar(): Observable<string> {
    const token = this.getToken();
    return token ? of(token) : this.pedir();
  }

  /**
   * Emits a new token after the store has refused the token `recusado`. If several requests were refused at the same
   * time, they share the new token.
   */
  renovar(recusado: string): Observable<string> {
    const token = this.getToken();
    return token === recusado ? this.novo$ : of(token);
  }

  private pedir(): Observable<string> {
    const { domainKey } = this.environment;
    if (!domainKey) return EMPTY;
    return this.lojaApiService.getInitialJWT(domainKey).pipe(
      map(({ data }) => data || ''),
      tap((token) => this.setToken(token)),
    );
  }
}
