import { inject, Injectable } from '@angular/core';
import { defer, EMPTY, map, type Observable, of, share, tap } from 'rxjs';
import { LojaApiService } from '@app/core/api/clients/loja-api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { StoredText } from '@app/core/http/stored-text';

/** The store's token, sent while nobody is logged in. */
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

  /** The stored one; at the first start the store is asked for it. */
  conectar(): Observable<string> {
    const token = this.getToken();
    return token ? of(token) : this.pedir();
  }

  /** In the place of one that the store doesn't accept any more. Who has sent that meanwhile gets the same. */
  renovar(recusado: string): Observable<string> {
    const token = this.getToken();
    return token === recusado ? this.novo$ : of(token);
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
