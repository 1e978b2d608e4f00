/*
 * Reads collections: the list in force for one `filialId` and `cdId`, or a single one by its id
 * alone. Both methods only build a path and leave the request itself to `ApiService`.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type Colecao } from '@app/core/models/colecao';

@Injectable({ providedIn: 'root' })
export class ColecaoApiService {
  private readonly api = inject(ApiService);

  getColecoes(filialId: number, cdId: number): Observable<ApiResponse<Colecao[]>> {
    return this.api.getLista('getColecoes', `${this.api.filialAndCdUrl(filialId, cdId)}/colecoes/vigentes`);
  }

  getColecao(id: number): Observable<ApiResponse<Colecao>> {
    return this.api.get('getColecao', `/loja/colecoes/${id}`);
  }
}
