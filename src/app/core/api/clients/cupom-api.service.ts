/*
 * Reads the customer's coupons, with a separate path for the available ones, and turns their dates
 * from text into Date values. Neither path names the customer, and both replies go through
 * `comCupons`.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { toDate } from '@app/core/api/dates';
import { type ApiResponse } from '@app/core/models/api';
import { type Cupom } from '@app/core/models/cupom';

type CupomRecebido = Omit<Cupom, 'created' | 'validade'> & { created?: string | null; validade?: string | null };

/**
 * A null `data` becomes an empty list, so callers can loop over it without a test. Both dates go
 * through `toDate`, even when the server leaves them out or sends null.
 */
const comCupons = (reply: ApiResponse<CupomRecebido[] | null>): ApiResponse<Cupom[]> => ({
  ...reply,
  data: (reply.data ?? []).map((cupom) => ({
    ...cupom,
    created: toDate(cupom.created),
    validade: toDate(cupom.validade),
  })),
});

@Injectable({ providedIn: 'root' })
export class CupomApiService {
  private readonly api = inject(ApiService);

  getMeusCupons(): Observable<ApiResponse<Cupom[]>> {
    return this.api
      .get<ApiResponse<CupomRecebido[]>>('getMeusCupons', '/loja/clientes/cupom_credito')
      .pipe(map(comCupons));
  }

  getMeusCuponsDisponiveis(): Observable<ApiResponse<Cupom[]>> {
    return this.api
      .get<ApiResponse<CupomRecebido[]>>('getMeusCuponsDisponiveis', '/loja/clientes/cupom_credito/disponiveis')
      .pipe(map(comCupons));
  }
}
