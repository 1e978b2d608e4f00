/*
 * Reads a store's referral campaign and the discounts earned through it. The campaign is passed on
 * as received, while the discounts get a list in all cases and have their dates converted.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { toDate } from '@app/core/api/dates';
import { type ApiResponse } from '@app/core/models/api';
import { type CampanhaIndicacao, type DescontoIndicacao } from '@app/core/models/campanha-indicacao';

/**
 * A discount as it arrives: both dates are text, null or missing until `getDescontosIndicacao`
 * converts them.
 */
type DescontoRecebido = Omit<DescontoIndicacao, 'created' | 'validade'> & {
  created?: string | null;
  validade?: string | null;
};

@Injectable({ providedIn: 'root' })
export class CampanhaIndicacaoService {
  private readonly api = inject(ApiService);

  getCampanhaIndicacao(filialId: number): Observable<ApiResponse<CampanhaIndicacao>> {
    return this.api.get('getCampanhaIndicacao', `/filial/${filialId}/loja/campanha-indicacoes`);
  }

  getDescontosIndicacao(filialId: number): Observable<ApiResponse<DescontoIndicacao[]>> {
    const path = `/filial/${filialId}/loja/campanha-indicacao-descontos`;
    // Uses `get` and its own `?? []`, because `getLista` replaces only null and a missing `data`
    // would make `.map` throw.
    return this.api.get<ApiResponse<DescontoRecebido[] | undefined>>('getDescontosIndicacao', path).pipe(
      map((reply) => ({
        ...reply,
        data: (reply.data ?? []).map((desconto) => ({
          ...desconto,
          created: toDate(desconto.created),
          validade: toDate(desconto.validade),
        })),
      })),
    );
  }
}
