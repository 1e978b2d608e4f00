import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type ApiResponse } from '@app/core/models/api';
import { type Aplicativo } from '@app/core/models/aplicativo';

/** The platform's service for all stores: no organisation in its addresses. A refusal has status 200 and no `data`. */
@Injectable({ providedIn: 'root' })
export class AplicativoApiService {
  private readonly http = inject(HttpClient);
  private readonly environment = inject(ENVIRONMENT);

  getAplicativo(idAplicativo: number): Observable<ApiResponse<{ aplicativo: Aplicativo }>> {
    return this.get(`/aplicativos/${idAplicativo}`);
  }

  /** The app of a store, by the store's id on the platform. */
  getAplicativoFromLumetraFilialId(filialId: number): Observable<ApiResponse<{ aplicativo: Aplicativo }>> {
    return this.get(`/aplicativos/filiais/${filialId}/aplicativos`);
  }

  private get<Reply>(path: string): Observable<Reply> {
    return this.http.get<Reply>(this.environment.apiServicesUrl + path, {
      headers: { 'Content-Type': 'application/json' },
    });
  }
}
