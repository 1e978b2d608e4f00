import { HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { SEM_AVISO, SEM_DEMORA } from '@app/core/api/contexto-do-pedido';
import { type WsResponse } from '@app/core/models/api';
import { type FinalizacaoCompra, type RespostaFinalizacao } from '@app/core/models/finalizacao-compra';
import { failOnError, failUnlessSuccess } from '@app/core/ws/refusal';
import { filialHeader, WsService } from '@app/core/ws/ws.service';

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
    const isCarteira = body.compra_pagamentos.some(({ carteira_digital }) => carteira_digital);
    const context = new HttpContext().set(SEM_DEMORA, isCarteira);
    return this.ws.post(`/loja/compras/processo/${filialId}`, body, filialHeader(filialId), context);
  }

  cancelarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): Observable<WsResponse> {
    const context = new HttpContext().set(SEM_DEMORA, true);
    return this.pagamentoDigital('cancelar', filialId, compraId, compraPagamentoId, context).pipe(
      map(failUnlessSuccess),
    );
  }

  /** Asks whether the customer has paid with the digital wallet. If so, `success` is true. */
  verificarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): Observable<WsResponse> {
    const context = new HttpContext().set(SEM_AVISO, true);
    return this.pagamentoDigital('verificar', filialId, compraId, compraPagamentoId, context).pipe(map(failOnError));
  }

  private pagamentoDigital(
    acao: 'cancelar' | 'verificar',
    filialId: number,
    compraId: number,
    compraPagamentoId: number,
    context: HttpContext,
  ): Observable<WsResponse> {
    const path = `/loja/compras/${acao}-pagamento/${filialId}/${compraId}`;
    return this.ws.post(path, { compra_id: compraId, id: compraPagamentoId }, filialHeader(filialId), context);
  }
}
