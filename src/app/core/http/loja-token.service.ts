import { inject, Injectable } from '@angular/core';
import { EMPTY, map, type Observable, shareReplay, tap } from 'rxjs';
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

  /** In the place of one that the store doesn't accept any more; it is asked for once. */
  renovar(): Observable<string> {
    const { domainKey } = this.environment;
    if (!domainKey) return EMPTY;
    this.novo$ ??= this.lojaApiService.getInitialJWT(domainKey).pipe(
      map(({ data }) => data || ''),
      tap((token) => this.setToken(token)),
      shareReplay(1),
    );
    return this.novo$;
  }
}
