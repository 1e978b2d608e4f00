/*
 * Reads the questions that a store asks its customers, and sends the answers back as one array in
 * a single POST.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { type ApiResponse } from '@app/core/models/api';
import { type Pergunta, type RespostaPergunta } from '@app/core/models/pergunta';

@Injectable({ providedIn: 'root' })
export class PerguntasApiService {
  private readonly api = inject(ApiService);

  getPerguntas(filialId: number, cdId?: number | null): Observable<ApiResponse<Pergunta[]>> {
    // The `cdId` only narrows the path: 4 adds "/cd/4", while null, undefined or 0 adds nothing
    // and asks for the questions of the `filial`.
    return this.api.getLista('getPerguntas', `/filial/${filialId}/loja/clientes/perguntas${cdId ? `/cd/${cdId}` : ''}`);
  }

  salvarRespostas(filialId: number, respostas: RespostaPergunta[]): Observable<ApiResponse<unknown>> {
    return this.api.post(
      'salvarRespostas',
      `/filial/${filialId}/loja/clientes/perguntas/respostas/adicionar`,
      respostas,
    );
  }
}
