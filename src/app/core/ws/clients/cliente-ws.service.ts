import { HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { SEM_AVISO } from '@app/core/api/contexto-do-pedido';
import { type WsResponse } from '@app/core/models/api';
import { type Plataforma } from '@app/core/models/tabelas/plataforma';
import { failUnlessSuccess } from '@app/core/ws/refusal';
import { filialHeader, WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class ClienteWsService {
  private readonly ws = inject(WsService);

  /** Shows no message if the request fails, because the next customer might read the message. */
  logout(): Observable<WsResponse> {
    return this.ws.post('/loja/clientes/logout', {}, undefined, new HttpContext().set(SEM_AVISO, true));
  }

  /** Makes this device receive the customer's push messages. */
  registrarDispositivo(registrationId: string, plataforma: Plataforma, filialId: number): Observable<WsResponse> {
    return this.ws
      .post<WsResponse>('/loja/clientes/registrar-dispositivo', { registrationId, plataforma }, filialHeader(filialId))
      .pipe(map(failUnlessSuccess));
  }

  removerDispositivo(registrationId: string, filialId: number): Observable<WsResponse> {
    return this.ws
      .post<WsResponse>('/loja/clientes/remover-dispositivo', { registrationId }, filialHeader(filialId))
      .pipe(map(failUnlessSuccess));
  }
}
