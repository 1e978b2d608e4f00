/*
 * Reads the iframe injections of a store, either as a list for one kind of device or singly by id.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';

@Injectable({ providedIn: 'root' })
export class IframesApiService {
  private readonly api = inject(ApiService);

  /**
   * `dispositivo` becomes a path segment: by default the path ends in "/injecao_iframe/A/listar".
   */
  getAll(filialId: number, cdId: number, dispositivo = 'A'): Observable<ApiResponse<InjecaoIframe[]>> {
    return this.api.getLista(
      'getAll',
      `${this.api.filialAndCdUrl(filialId, cdId)}/injecao_iframe/${dispositivo}/listar`,
    );
  }

  /**
   * Callers must check `data` before use, because the type allows null here.
   */
  getIframeById(filialId: number, cdId: number, id: number): Observable<ApiResponse<InjecaoIframe | null>> {
    return this.api.get('getIframeById', `${this.api.filialAndCdUrl(filialId, cdId)}/injecao_iframe/${id}`);
  }
}
