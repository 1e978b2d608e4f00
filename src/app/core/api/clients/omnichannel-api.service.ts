import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { type FilialOmnichannel } from '@app/core/models/filial-omnichannel';

@Injectable({ providedIn: 'root' })
export class OmnichannelApiService {
  private readonly api = inject(ApiService);

  /**
   * Finds a `filial` by the id that the platform gives it. If the request is refused, the status is still 200, but the
   * reply has no `data`.
   */
  getFilialPorLumetraFilialId(id: number): Observable<ApiResponse<FilialOmnichannel>> {
    return this.api.get('getFilialPorLumetraFilialId', `/loja/omnichannel/${id}`);
  }

  getConfiguracoesPorFilialIdECdId(filialId: number, cdId: number): Observable<ApiResponse<ConfiguracaoOmnichannel[]>> {
    return this.api.getLista(
      'getConfiguracoesPorFilialIdECdId',
      `${this.api.filialAndCdUrl(filialId, cdId)}/omnichannel/home`,
    );
  }
}
