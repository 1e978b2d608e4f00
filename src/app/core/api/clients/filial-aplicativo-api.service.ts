/*
 * Reads the app configuration of one `filial` with a single GET. The reply's envelope is dropped
 * on the way, so callers receive the `StoreConfig` itself and can't inspect fields such as
 * `success`.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type StoreConfig } from '@app/core/models/aplicativo';

@Injectable({ providedIn: 'root' })
export class FilialAplicativoApiService {
  private readonly api = inject(ApiService);

  getStoreConfig(filialId: number): Observable<StoreConfig> {
    return this.api
      .get<ApiResponse<StoreConfig>>('getStoreConfig', `/build/app/configuracao/${filialId}`)
      .pipe(map(({ data }) => data));
  }
}
