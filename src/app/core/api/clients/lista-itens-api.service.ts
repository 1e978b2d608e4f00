/*
 * Reads the items of a customer's list, changes the quantity of one product in it, or puts the
 * whole list into the cart. Reading is paged, so a caller has to ask for further pages itself.
 * Adding to the cart sends only the list's id and leaves it to the server to find the items.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type Produto } from '@app/core/models/produto';
import { type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';

export interface ItemListaRecebido {
  produto: Produto;
  quantidade: number;
}

@Injectable({ providedIn: 'root' })
export class ListaItensApiService {
  private readonly api = inject(ApiService);

  getItensMinhaLista(
    filialId: number,
    cdId: number,
    listaId: number,
    departamento?: number | null,
    page = 1,
    calada = false,
  ): Observable<ApiResponse<ItemListaRecebido[]>> {
    // The filter can begin with "&" because `page` is always in the query: page 2 of department 5
    // gives "?page=2&departamento=5". A department of null, undefined or 0 means no filter.
    const filtro = departamento ? `&departamento=${departamento}` : '';
    return this.api.getLista(
      'getItensMinhaLista',
      `${this.api.filialAndCdUrl(filialId, cdId)}/listas/personalizadas/${listaId}/itens?page=${page}${filtro}`,
      { calada },
    );
  }

  adicionarItensListaNoCarrinho(
    filialId: number,
    cdId: number,
    listaId: number,
  ): Observable<ApiResponse<ResultadoInclusaoCarrinho>> {
    return this.api.post(
      'adicionarItensListaNoCarrinho',
      `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/incluir_minha_lista`,
      { minha_lista_id: listaId },
    );
  }

  /** A `quantidade` of 0 removes the product from the list. */
  atualizarItensMinhaLista(
    body: { minha_lista_id: number | string; quantidade: number; produto_id: number },
    filialId: number,
    cdId: number,
  ): Observable<ApiResponse<ItemListaRecebido>> {
    // `semDemora` shortens the wait to 20 s and is meant for requests that may be sent twice. Keep
    // that in mind before changing what `quantidade` means in the body.
    return this.api.post(
      'atualizarItensMinhaLista',
      `${this.api.filialAndCdUrl(filialId, cdId)}/listas/personalizadas/atualizar-produto-lista`,
      body,
      { semDemora: true },
    );
  }
}
