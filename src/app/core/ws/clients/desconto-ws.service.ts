import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type RespostaDescontos } from '@app/core/models/desconto';
import { WsService } from '@app/core/ws/ws.service';

/**
 * What the discounts depend on. Any field may be missing. Without `compraId`, the web service only checks the
 * promotional code `codigo`.
 */
export interface ConsultaDescontos {
  compraId?: number | null | undefined;
  formaPagamentoId?: number | null | undefined;
  codigo?: string | null | undefined;
  filialId?: number | null | undefined;
}

type Resposta = Required<RespostaDescontos>;

@Injectable({ providedIn: 'root' })
export class DescontoWsService {
  private readonly ws = inject(WsService);

  getDescontos({ compraId, formaPagamentoId, codigo, filialId }: ConsultaDescontos): Observable<RespostaDescontos> {
    const query = Object.entries({
      compra_id: compraId,
      'forma_pagamento_ids[]': formaPagamentoId,
      codigo,
      filial_id: filialId,
    }).map(([name, value]) => (value ? `&${name}=${encodeURIComponent(value)}` : ''));

    // The web service expects the "/" after the "?", and an "&" even before the first value.
    return this.ws
      .get<{ descontos: Resposta['descontos']; frete_descontos: Resposta['descontosFrete'] }>(
        `/loja/descontos/index?/${query.join('')}`,
      )
      .pipe(map(({ descontos, frete_descontos }) => ({ descontos, descontosFrete: frete_descontos })));
  }
}
