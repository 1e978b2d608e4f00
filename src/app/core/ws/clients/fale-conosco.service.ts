/*
 * Lists the subjects for a message to the store and posts the finished message. Neither reply is
 * checked for a refusal here, so callers must look at the reply itself.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { WsService } from '@app/core/ws/ws.service';

export interface Assunto {
  id: number;
  descricao: string;
}

export interface MensagemFaleConosco {
  assunto_id: number | string;
  mensagem: string;
  /** Empty if the message isn't about a purchase. */
  compra_id: number | string;
  /** Absent for visitors. */
  cliente_id?: number | undefined;
  nome: string;
  email: string;
  telefone: string;
  /**
   * This field and the next have literal types, so the compiler rejects a message with other
   * values.
   */
  realizado: 'C';
  tipo_painel_mensagem_id: 1;
}

@Injectable({ providedIn: 'root' })
export class FaleConoscoService {
  private readonly ws = inject(WsService);

  getAssuntos(): Observable<WsResponse & { assuntos: Assunto[] }> {
    return this.ws.get('/loja/assuntos/listagem');
  }

  enviarMensagem(body: MensagemFaleConosco): Observable<WsResponse> {
    return this.ws.post('/loja/painel-mensagens/add', body);
  }
}
