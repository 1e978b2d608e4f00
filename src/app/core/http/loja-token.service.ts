import { inject, Injectable } from '@angular/core';
import { EMPTY, map, type Observable, of, shareReplay, tap } from 'rxjs';
import { LojaApiService } from '@app/core/api/clients/loja-api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { StoredText } from '@app/core/http/stored-text';

/** The store's token, sent while nobody is logged in. */
@Injectable({ providedIn: 'root' })
export class LojaTokenService {
  private readonly lojaApiService = inject(LojaApiService);
  private readonly environment = inject(ENVIRONMENT);
  private readonly token = new StoredText('qor-token');
  private novo$?: Observable<string>;

  getToken(): string {
    return this.token.get();
  }

  setToken(token: string): void {
    this.token.set(token);
  }

  /** The stored one; at the first start the store is asked for it. */
  conectar(): Observable<string> {
    const token = this.getToken();
    return token ? of(token) : this.pedir();
  }

  /** In the place of one that the store doesn't accept any more; it is asked for once. */
  renovar(): Observable<string> {
    this.novo$ ??= this.pedir().pipe(shareReplay(1));
    return this.novo$;
  }

  /** Nothing where no domain tells whose it would be. */
  private pedir(): Observable<string> {
    const { domainKey } = this.environment;
    if (!domainKey) return EMPTY;
    return this.lojaApiService.getInitialJWT(domainKey).pipe(
      map(({ data }) => data || ''),
      tap((token) => this.setToken(token)),
    );
  }
}
