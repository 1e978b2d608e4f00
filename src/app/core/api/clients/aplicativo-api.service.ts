import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type ApiResponse } from '@app/core/models/api';
import { type Aplicativo } from '@app/core/models/aplicativo';

/**
 * Reads the data of a supermarket's app, such as its theme, from the platform's services for all supermarkets. If a
 * request is refused, the status is still 200, but the reply has no `data`.
 */
@Injectable({ providedIn: 'root' })
export class AplicativoApiService {
  private readonly http = inject(HttpClient);
  private readonly environment = inject(ENVIRONMENT);

  getAplicativo(idAplicativo: number): Observable<ApiResponse<{ aplicativo: Aplicativo }>> {
    return this.get(`/aplicativos/${idAplicativo}`);
  }

  /**
   * Finds the app of a supermarket. `filialId` is the id that the platform gives the supermarket. The store API uses a
   * different id.
   */
  getAplicativoFromLumetraFilialId(filialId: number): Observable<ApiResponse<{ aplicativo: Aplicativo }>> {
    return this.get(`/aplicativos/filiais/${filialId}/aplicativos`);
  }

  private get<Reply>(path: string): Observable<Reply> {
    return this.http.get<Reply>(this.environment.apiServicesUrl + path, {
      headers: { 'Content-Type': 'application/json' },
    });
  }
}
