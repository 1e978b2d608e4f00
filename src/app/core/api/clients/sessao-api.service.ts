/*
 * Asks the server for a session id with a GET that takes no parameters. Nothing is stored here, so
 * the caller must keep `sessao_id` itself.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';

@Injectable({ providedIn: 'root' })
export class SessaoApiService {
  private readonly api = inject(ApiService);

  /** Begins an anonymous session, for a visitor's cart. */
  getSessaoId(): Observable<ApiResponse<{ sessao_id: string }>> {
    return this.api.get('getSessaoId', '/loja/sessao_cliente');
  }
}
