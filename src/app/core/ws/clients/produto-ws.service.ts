/*
 * Posts a customer's review of a product. The reply isn't checked here, so a refusal with status
 * 200 reaches the subscriber as a normal value.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type AvaliacaoProduto } from '@app/core/models/avaliacao';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class ProdutoWsService {
  private readonly ws = inject(WsService);

  /** If the reply has no `id`, the review wasn't saved. */
  addAvaliacao(body: AvaliacaoProduto): Observable<WsResponse & { produtoComentario?: { id?: number } }> {
    return this.ws.post('/loja/produto-comentarios/add', body);
  }
}
