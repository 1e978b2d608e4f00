/*
 * Reads, creates, renames, joins and deletes a customer's shopping lists. The reads share
 * `listasUrl` and need both `filialId` and `cdId`, whereas creating, joining and deleting use
 * paths with the `filial` alone. Nothing is cached here, so a caller that changes a list must read
 * the lists again or update its own copy.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { refuseWithout } from '@app/core/api/refuse-without';
import { type ApiResponse } from '@app/core/models/api';
import { type Lista, type NovaLista } from '@app/core/models/lista';

@Injectable({ providedIn: 'root' })
export class ListaApiService {
  private readonly api = inject(ApiService);

  getMinhasListas(filialId: number, cdId: number, calada = false): Observable<ApiResponse<Lista[]>> {
    return this.api.getLista('getMinhasListas', `${this.listasUrl(filialId, cdId)}/minhas_listas`, { calada });
  }

  getListasCompartilhadas(filialId: number, cdId: number, calada = false): Observable<ApiResponse<Lista[]>> {
    return this.api.getLista('getListasCompartilhadas', `${this.listasUrl(filialId, cdId)}/compartilhadas`, { calada });
  }

  getMinhaLista(filialId: number, cdId: number, listaId: number): Observable<ApiResponse<Lista>> {
    return this.api.get('getMinhaLista', `${this.listasUrl(filialId, cdId)}/${listaId}`);
  }

  criarLista(filialId: number, novaLista: NovaLista): Observable<ApiResponse<Lista>> {
    return this.api.post('criarLista', `/filial/${filialId}/loja/listas/add`, novaLista);
  }

  /**
   * Takes only the id and the name from the list. The id goes to `put` as a separate string
   * argument and the body holds just `nome`, so no other property of a list can be changed this
   * way.
   */
  editarLista(
    filialId: number,
    cdId: number,
    { lista_id, nome }: Pick<Lista, 'lista_id' | 'nome'>,
  ): Observable<ApiResponse<Lista>> {
    return this.api.put('criarLista', `${this.api.filialAndCdUrl(filialId, cdId)}/listas/edit`, String(lista_id), {
      nome,
    });
  }

  participarLista(filialId: number, convite: { slug: string }): Observable<ApiResponse> {
    // A reply can arrive without an HTTP error and still have a false `success`. `refuseWithout`
    // checks that flag, so that callers don't take such a reply for an accepted invitation.
    return this.api
      .post<ApiResponse>('participarLista', `/filial/${filialId}/loja/listas/personalizadas/aceitar_convite`, convite)
      .pipe(refuseWithout(({ success }) => success));
  }

  excluirLista(filialId: number, listaId: number): Observable<ApiResponse> {
    return this.api.delete('excluirLista', `/filial/${filialId}/loja/listas/delete/${listaId}`);
  }

  private listasUrl(filialId: number, cdId: number): string {
    return `${this.api.filialAndCdUrl(filialId, cdId)}/listas/personalizadas`;
  }
}
