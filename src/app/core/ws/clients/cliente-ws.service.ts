import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type Plataforma } from '@app/core/models/tabelas/plataforma';
import { failUnlessSuccess } from '@app/core/ws/refusal';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class ClienteWsService {
  private readonly ws = inject(WsService);

  /** Shows no message if the request fails, because the next customer might read the message. */
  logout(): Observable<WsResponse> {
    return this.ws.post('/loja/clientes/logout', {}, { calada: true });
  }

  /** Makes this device receive the customer's push messages. */
  registrarDispositivo(registrationId: string, plataforma: Plataforma, filialId: number): Observable<WsResponse> {
    return this.ws
      .post<WsResponse>('/loja/clientes/registrar-dispositivo', { registrationId, plataforma }, { filialId })
      .pipe(map(failUnlessSuccess));
  }

  removerDispositivo(registrationId: string, filialId: number): Observable<WsResponse> {
    return this.ws
      .post<WsResponse>('/loja/clientes/remover-dispositivo', { registrationId }, { filialId })
      .pipe(map(failUnlessSuccess));
  }
}
