import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type FinalizacaoCompra, type RespostaFinalizacao } from '@app/core/models/finalizacao-compra';
import { failOnError, failUnlessSuccess } from '@app/core/ws/refusal';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class CompraWSService {
  private readonly ws = inject(WsService);

  /**
   * Pays the purchase. If the payment is refused, the request still succeeds, and its reply has an `error` and a
   * `message`.
   */
  finalizarCompra(filialId: number, body: FinalizacaoCompra): Observable<RespostaFinalizacao> {
    // Wait only 20 s for the payment code of a digital wallet such as PIX. The customer can then ask for a new code,
    // which cancels the first code. A payment by card may take a minute.
    const semDemora = body.compra_pagamentos.some(({ carteira_digital }) => carteira_digital);
    return this.ws.post(`/loja/compras/processo/${filialId}`, body, { filialId, semDemora });
  }

  cancelarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): Observable<WsResponse> {
    const body = { compra_id: compraId, id: compraPagamentoId };
    return this.ws
      .post<WsResponse>(`/loja/compras/cancelar-pagamento/${filialId}/${compraId}`, body, { filialId, semDemora: true })
      .pipe(map(failUnlessSuccess));
  }

  /** Asks whether the customer has paid with the digital wallet. If so, `success` is true. */
  verificarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): Observable<WsResponse> {
    const body = { compra_id: compraId, id: compraPagamentoId };
    return this.ws
      .post<WsResponse>(`/loja/compras/verificar-pagamento/${filialId}/${compraId}`, body, {
        filialId,
        calada: true,
        semDemora: true,
      })
      .pipe(map(failOnError));
  }
}
