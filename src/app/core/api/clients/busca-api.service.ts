/*
 * Searches products and suggests terms through `ApiService`. The three methods put the term into
 * the path, so each passes it through `replaceTermoBusca` first; a raw "/" would otherwise split
 * the path.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { pathValue } from '@app/core/api/path-value';
import { type ApiResponse } from '@app/core/models/api';
import { type Filtro } from '@app/core/models/filtro';
import { type Produto } from '@app/core/models/produto';

export interface ResultadoBusca {
  busca_id: number;
  produtos: Produto[];
  filtros: Filtro[];
}

/** Prepares a search term for a URL: replaces blanks, and characters with a special meaning in URLs, by "+". */
export const replaceTermoBusca = (termo: string): string => pathValue(termo.trim().replace(/[\\&/%?=\s]/g, '+'));

@Injectable({ providedIn: 'root' })
export class BuscaApiService {
  private readonly api = inject(ApiService);

  /**
   * `qsPage` and `qsFiltro` are finished query parts, joined without encoding. With "page=1" and
   * an empty filter the address ends in `?page=1&`.
   */
  searchProdutosByTermo(
    filialId: number,
    cdId: number,
    termo: string,
    qsPage: string,
    qsFiltro: string,
  ): Observable<ApiResponse<ResultadoBusca>> {
    return this.api.get(
      'searchProdutosByTermo',
      `${this.api.filialAndCdUrl(filialId, cdId)}/buscas/produtos/termo/${replaceTermoBusca(termo)}?${qsPage}&${qsFiltro}`,
    );
  }

  /**
   * Same path as the full search plus "/rapida", without page or filters; the reply has products
   * only.
   */
  quickSearchProdutosByTermo(
    filialId: number,
    cdId: number,
    termo: string,
  ): Observable<ApiResponse<{ produtos: Produto[] }>> {
    return this.api.get(
      'quickSearchProdutosByTermo',
      `${this.api.filialAndCdUrl(filialId, cdId)}/buscas/produtos/termo/${replaceTermoBusca(termo)}/rapida`,
    );
  }

  /**
   * Needs no centre, unlike the searches. `getLista` turns a null list into an empty one.
   */
  getSuggestionsByTermo(filialId: number, termo: string): Observable<ApiResponse<string[]>> {
    return this.api.getLista(
      'getSuggestionsByTermo',
      `/filial/${filialId}/loja/buscas/semelhantes/termo/${replaceTermoBusca(termo)}`,
    );
  }
}
