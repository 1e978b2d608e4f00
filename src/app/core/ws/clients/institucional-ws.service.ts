/*
 * Fetches the institutional pages of one `filial`. Its id goes out twice, in the path and in the
 * `FilialID` header, and the reply is handed on as it came.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class InstitucionalWsService {
  private readonly ws = inject(WsService);

  getPaginasInstitucionais(filialId: number): Observable<WsResponse & { paginas: PaginaInstitucional[] }> {
    return this.ws.get(`/loja/paginas/index/${filialId}`, { filialId });
  }
}
