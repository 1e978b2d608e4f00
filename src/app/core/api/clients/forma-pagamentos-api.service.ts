/*
 * Reads the forms of payment that checkout offers for one type of delivery. The type is part of
 * the path, so a caller needs a new request when the customer chooses another one.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type RespostaFormasPagamento } from '@app/core/models/forma-pagamento';

@Injectable({ providedIn: 'root' })
export class FormaPagamentosApiService {
  private readonly api = inject(ApiService);

  getFormaPagamentos(
    filialId: number,
    cdId: number,
    tipoEntregaId: number,
  ): Observable<ApiResponse<RespostaFormasPagamento>> {
    return this.api.get(
      'getFormaPagamentos',
      `${this.api.filialAndCdUrl(filialId, cdId)}/compras/checkout/forma_pagamentos/tipo_entrega/${tipoEntregaId}`,
    );
  }
}
