/*
 * Finds the centres from which a customer can pick up or receive goods, reads one centre by its
 * id, and validates an autonomous store. The two list methods give an empty list if the reply has
 * none, but differ in shape: `getCdsRetirada` emits the whole reply and `getCdsEntrega` the list
 * alone.
 */
import { inject, Injectable } from '@angular/core';
import { map, share, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { comLista } from '@app/core/api/com-lista';
import { pathValue } from '@app/core/api/path-value';
import { refuseWithout } from '@app/core/api/refuse-without';
import { type ApiResponse } from '@app/core/models/api';
import { type CentroDistribuicao, type ValidacaoLojaAutonoma } from '@app/core/models/centro-distribuicao';

@Injectable({ providedIn: 'root' })
export class CentroDistribuicaoService {
  private readonly api = inject(ApiService);

  /**
   * A null, missing or empty `cep` leaves out the query altogether.
   */
  getCdsRetirada(filialId: number, cep?: string | null): Observable<ApiResponse<CentroDistribuicao[]>> {
    return this.api
      .get<ApiResponse<CentroDistribuicao[] | null>>(
        'getCdsRetirada',
        `/filial/${filialId}/loja/centros_distribuicoes/retiradas${cep ? `?cep=${pathValue(cep)}` : ''}`,
      )
      .pipe(map(comLista));
  }

  /**
   * `share()` lets callers that hold the same Observable wait for one request. Each call of this
   * method builds a new Observable, and a subscription after completion sends a new request, so
   * nothing is cached.
   */
  getCdsEntrega(filialId: number, cep: string, calada = false): Observable<CentroDistribuicao[]> {
    return this.api
      .get<ApiResponse<CentroDistribuicao[] | null>>(
        'getCdsEntrega',
        `/filial/${filialId}/loja/centros_distribuicoes/cep/${pathValue(cep)}/entrega`,
        { calada },
      )
      .pipe(
        map(({ data }) => data ?? []),
        share(),
      );
  }

  getCentroDistribuicaoById(id: number, calada = false): Observable<ApiResponse<CentroDistribuicao>> {
    return this.api
      .get<ApiResponse<CentroDistribuicao>>('getCentroDistribuicaoById', `/loja/centros_distribuicoes/${id}`, {
        calada,
      })
      .pipe(refuseWithout(({ data }) => data));
  }

  /**
   * Emits `data` unchecked, so a reply without it emits undefined.
   */
  validarCentroDistribuicaoAutonomo(filialId: number, cdId: number): Observable<ValidacaoLojaAutonoma> {
    return this.api
      .get<ApiResponse<ValidacaoLojaAutonoma>>(
        'validarCentroDistribuicaoAutonomo',
        `${this.api.filialAndCdUrl(filialId, cdId)}/validar_loja_autonoma`,
      )
      .pipe(map(({ data }) => data));
  }
}
