/*
 * Reads the billing options that checkout offers for a `filial` and `cdId`. The path holds no
 * purchase or type of delivery, so the request can't tell the server about either of them.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type OpcoesFaturamento } from '@app/core/models/forma-pagamento';

@Injectable({ providedIn: 'root' })
export class OpcaoFaturamentoApiService {
  private readonly api = inject(ApiService);

  getOpcaoFaturamento(filialId: number, cdId: number): Observable<ApiResponse<OpcoesFaturamento>> {
    return this.api.get(
      'getOpcaoFaturamento',
      `${this.api.filialAndCdUrl(filialId, cdId)}/compras/checkout/forma_faturamento`,
    );
  }
}
