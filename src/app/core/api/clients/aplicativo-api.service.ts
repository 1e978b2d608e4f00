import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type ApiResponse } from '@app/core/models/api';
import { type Aplicativo } from '@app/core/models/aplicativo';

/**
 * The platform's service for the apps of all supermarkets. If it refuses a request, the status is still 200, but the
 * reply has no `data`.
 */
@Injectable({ providedIn: 'root' })
export class AplicativoApiService {
  private readonly http = inject(HttpClient);
  private readonly environment = inject(ENVIRONMENT);

  getAplicativo(idAplicativo: number): Observable<ApiResponse<{ aplicativo: Aplicativo }>> {
    return this.get(`/aplicativos/${idAplicativo}`);
  }

  /** Finds the app of a `filial`. `filialId` is the platform's id for it. */
  getAplicativoFromLumetraFilialId(filialId: number): Observable<ApiResponse<{ aplicativo: Aplicativo }>> {
    return this.get(`/aplicativos/filiais/${filialId}/aplicativos`);
  }

  private get<Reply>(path: string): Observable<Reply> {
    return this.http.get<Reply>(this.environment.apiServicesUrl + path, {
      headers: { 'Content-Type': 'application/json' },
    });
  }
}
