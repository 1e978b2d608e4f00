import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { pathValue } from '@app/core/api/path-value';
import { requireData } from '@app/core/api/refuse-without';
import { type ApiResponse } from '@app/core/models/api';
import { type ConsultaCep } from '@app/core/models/consulta-cep';

@Injectable({ providedIn: 'root' })
export class CepApiService {
  private readonly api = inject(ApiService);

  validarCepAtendidoPelaFilial(cep: string, filialId: number): Observable<ConsultaCep> {
    return this.api
      .get<ApiResponse<ConsultaCep>>(
        'validarCepAtendidoPelaFilial',
        `/filial/${filialId}/loja/consultar/cep/${pathValue(cep)}`,
      )
      .pipe(requireData());
  }

  /**
   * Tells the store that the customer would like deliveries to this CEP. Emits `data` of the reply, which is missing if
   * the store hasn't saved the wish.
   */
  addSolicitacaoCep(filialId: number, cep: string, email: string): Observable<unknown> {
    return this.api
      .post<ApiResponse<unknown>>(
        'addSolicitacaoCep',
        '/loja/solicitacao_ceps',
        { cep, email, filial_id: filialId },
        { calada: true },
      )
      .pipe(map(({ data }) => data));
  }
}
