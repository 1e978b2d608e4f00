import { HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { MAIS_VEZES } from '@app/core/api/contexto-do-pedido';
import { type WsResponse } from '@app/core/models/api';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { filialHeader, WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class InstitucionalWsService {
  private readonly ws = inject(WsService);

  getPaginasInstitucionais(filialId: number): Observable<WsResponse & { paginas: PaginaInstitucional[] }> {
    const context = new HttpContext().set(MAIS_VEZES, 3);
    return this.ws.get(`/loja/paginas/index/${filialId}`, filialHeader(filialId), context);
  }
}
