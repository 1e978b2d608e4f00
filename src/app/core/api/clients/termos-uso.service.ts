/*
 * Reads a store's current terms of use, checks whether an approval is pending, and records the
 * approval.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type TermosUso } from '@app/core/models/termos-uso';

@Injectable({ providedIn: 'root' })
export class TermosUsoService {
  private readonly api = inject(ApiService);

  getTermosUso(filialId: number): Observable<ApiResponse<TermosUso>> {
    return this.api.get('getTermosUso', `/filial/${filialId}/loja/termos_uso/vigente`);
  }

  getAprovacaoPendente(filialId: number, calada = false): Observable<ApiResponse<boolean>> {
    return this.api.get('getAprovacaoPendente', `/filial/${filialId}/loja/termos_uso/aprovacao_pendente`, { calada });
  }

  /**
   * Needs the id of the terms themselves, not of the `filial`. The path carries all the data, so
   * no body is passed.
   */
  aprovarTermosUso(id: number): Observable<ApiResponse> {
    return this.api.post('aprovarTermosUso', `/loja/termos_uso/${id}/aprovar`);
  }
}
