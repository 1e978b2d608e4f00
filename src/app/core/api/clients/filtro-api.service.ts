/*
 * Reads the filters that go with a list of products, such as those of a department, a search or a
 * collection. The methods build a path under the URL for the `filial` and `cdId`, and leave the
 * request to `ApiService`. Replies come in two shapes: `getFiltrosBusca` and `getFiltrosColecao`
 * have the filters directly in `data`, while the other methods have them one level deeper, in
 * `data.filtro`.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { comLista } from '@app/core/api/com-lista';
import { type ApiResponse } from '@app/core/models/api';
import { type Filtro } from '@app/core/models/filtro';

@Injectable({ providedIn: 'root' })
export class FiltroApiService {
  private readonly api = inject(ApiService);

  getFiltroApiDepartamento(
    filialId: number,
    cdId: number,
    departamentoId: number,
  ): Observable<ApiResponse<{ filtro: Filtro[] }>> {
    return this.api.get(
      'getFiltroApiDepartamento',
      `${this.api.filialAndCdUrl(filialId, cdId)}/classificacoes_mercadologicas/departamentos/${departamentoId}/produtos/filtro`,
    );
  }

  getFiltroApiSecao(filialId: number, cdId: number, secaoId: number): Observable<ApiResponse<{ filtro: Filtro[] }>> {
    return this.api.get(
      'getFiltroApiSecao',
      `${this.api.filialAndCdUrl(filialId, cdId)}/classificacoes_mercadologicas/secoes/${secaoId}/produtos/ativos/filtro`,
    );
  }

  getFiltroApiFavoritos(filialId: number, cdId: number): Observable<ApiResponse<{ filtro: Filtro[] }>> {
    return this.api.get(
      'getFiltroApiFavoritos',
      `${this.api.filialAndCdUrl(filialId, cdId)}/produtos/favoritos/filtro`,
    );
  }

  /**
   * Takes `query` without its question mark. With a `buscaId` of 7 and the query "marca=3", the
   * path ends in "/buscas/filtro/7?marca=3"; if `query` is omitted or empty, it ends in "/7".
   */
  getFiltrosBusca(filialId: number, cdId: number, buscaId: number, query?: string): Observable<ApiResponse<Filtro[]>> {
    return this.api
      .get<ApiResponse<Filtro[] | null>>(
        'getFiltrosBusca',
        `${this.api.filialAndCdUrl(filialId, cdId)}/buscas/filtro/${buscaId}${query ? `?${query}` : ''}`,
      )
      .pipe(map(comLista));
  }

  getFiltrosColecao(
    filialId: number,
    cdId: number,
    colecaoId: number,
    query?: string,
  ): Observable<ApiResponse<Filtro[]>> {
    return this.api
      .get<ApiResponse<Filtro[] | null>>(
        'getFiltrosColecao',
        `${this.api.filialAndCdUrl(filialId, cdId)}/colecoes/${colecaoId}/produtos/filtro${query ? `?${query}` : ''}`,
      )
      .pipe(map(comLista));
  }

  /**
   * `listaId` comes first here, before `filialId` and `cdId`. All three are numbers, so the
   * compiler accepts them in the wrong order.
   */
  getFiltroApiMinhaLista(
    listaId: number,
    filialId: number,
    cdId: number,
  ): Observable<ApiResponse<{ filtro: Filtro[] }>> {
    return this.api.get(
      'getFiltroApiMinhaLista',
      `${this.api.filialAndCdUrl(filialId, cdId)}/listas/${listaId}/filtro`,
    );
  }

  getFiltrosOfertas(filialId: number, cdId: number): Observable<ApiResponse<{ filtro: Filtro[] }>> {
    return this.api.get('getFiltrosOfertas', `${this.api.filialAndCdUrl(filialId, cdId)}/produtos/em-oferta/filtro`);
  }
}
