/*
 * Asks for the loyalty discount of one purchase. The path already names the `filial`, so no header
 * is needed. Callers must cope with a `desconto` that is absent or null.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type DescontoFidelidade } from '@app/core/models/desconto';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class FidelidadeWsService {
  private readonly ws = inject(WsService);

  getOfertasFidelidade(
    filialId: number,
    compraId: number,
  ): Observable<WsResponse & { desconto?: DescontoFidelidade | null }> {
    return this.ws.get(`/loja/compras/verificarOfertas/${filialId}/${compraId}`);
  }
}
