/*
 * Loads the tree of market departments for one centre of a filial. `getLista` turns a null `data`
 * into an empty list, but leaves a missing `data` undefined.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';

@Injectable({ providedIn: 'root' })
export class ClassificacaoMercadologicaApiService {
  private readonly api = inject(ApiService);

  loadArvore(filialId: number, cdId: number): Observable<ApiResponse<ClassificacaoMercadologica[]>> {
    return this.api.getLista(
      'loadArvore',
      `${this.api.filialAndCdUrl(filialId, cdId)}/classificacoes_mercadologicas/departamentos/arvore`,
    );
  }
}
