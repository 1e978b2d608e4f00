/*
 * Logs the store in, not a customer, and gives back a token in `data`. The caller supplies the
 * domain; the user name and key come from the environment.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type ApiResponse } from '@app/core/models/api';

@Injectable({ providedIn: 'root' })
export class LojaApiService {
  private readonly api = inject(ApiService);
  private readonly environment = inject(ENVIRONMENT);

  getInitialJWT(domain: string): Observable<ApiResponse<string>> {
    const { lojaUser: username, lojaAuthJWT: key } = this.environment;
    // The login changes no data, so `soLeitura` lets this POST be retried after a failure, like a
    // GET.
    return this.api.post('getInitialJWT', '/auth/loja/login', { domain, username, key }, { soLeitura: true });
  }
}
