/*
 * Reads recipes and their ingredients, and puts a recipe's ingredients into the cart. The recipes
 * have paths without a `filial`, but the ingredients and the cart need `filialId` and `cdId`. The
 * ingredients form a list with its own id, and both of those methods take that id, not the
 * recipe's.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type ItemIngrediente, type Receita } from '@app/core/models/receita';
import { type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';

@Injectable({ providedIn: 'root' })
export class ReceitasService {
  private readonly api = inject(ApiService);

  getReceita(id: number): Observable<ApiResponse<Receita>> {
    return this.api.get('getReceita', `/loja/receitas/${id}`);
  }

  /**
   * Returns one page per call; `page` has no default, so the caller must say where to begin.
   */
  getReceitas(page: number): Observable<ApiResponse<Receita[]>> {
    return this.api.getLista('getReceitas', `/loja/receitas?page=${page}`);
  }

  getIngredientes(
    filialId: number,
    cdId: number,
    listaIngredienteId: number,
    calada = false,
  ): Observable<ApiResponse<ItemIngrediente[]>> {
    return this.api.getLista(
      'getIngredientes',
      `${this.api.filialAndCdUrl(filialId, cdId)}/listas/ingredientes/${listaIngredienteId}/itens`,
      { calada },
    );
  }

  adicionarIngredientesNoCarrinho(
    filialId: number,
    cdId: number,
    listaIngredienteId: number,
  ): Observable<ApiResponse<ResultadoInclusaoCarrinho>> {
    // The body holds only the id of the ingredient list, so a caller can't leave out single
    // ingredients or change their quantities here.
    return this.api.post(
      'adicionarIngredientesNoCarrinho',
      `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/incluir_lista_ingredientes`,
      { lista_ingrediente_id: listaIngredienteId },
    );
  }
}
