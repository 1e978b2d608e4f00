/*
 * Reads the dedicated showcases of a store and emits them as a plain list. A null or missing
 * `data` becomes an empty list, so callers can't tell such a reply from a store without showcases.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';

@Injectable({ providedIn: 'root' })
export class VitrineApiService {
  private readonly api = inject(ApiService);

  getVitrines(filialId: number, cdId: number): Observable<VitrineDedicada[]> {
    return this.api
      .get<ApiResponse<VitrineDedicada[] | null>>(
        'getVitrines',
        `${this.api.filialAndCdUrl(filialId, cdId)}/vitrines/dedicadas`,
      )
      .pipe(map(({ data }) => data ?? []));
  }
}
