import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type BandeiraCartao } from '@app/core/models/forma-pagamento';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';
import { failOnRefusal } from '@app/core/ws/refusal';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class CartoesWsService {
  private readonly ws = inject(WsService);

  getCartoesSalvos(
    filialId: number,
    cdId: number,
    tipoEntregaId: number,
    calada = false,
  ): Observable<WsResponse & { cartoes: CartaoSalvo[] }> {
    return this.ws
      .get<WsResponse & { cartoes: CartaoSalvo[] }>(
        `/loja/clientes/cartoes/filial/${filialId}/centro_distribuicao/${cdId}/tipo_entrega/${tipoEntregaId}`,
        { calada },
      )
      .pipe(map(failOnRefusal));
  }

  /**
   * Finds the payment method for a card by the first digits of its number (`bin`). If the store doesn't accept the
   * card's brand, the request still succeeds, and its reply says so.
   */
  buscarBandeiraCartao(cdId: number, bin: string, tipoPagamento: TipoPagamento): Observable<BandeiraCartao> {
    return this.ws.post(
      `/loja/forma_pagamentos/cd/${cdId}/tipo_pagamento/${tipoPagamento}`,
      { bin },
      { soLeitura: true },
    );
  }

  deletarCartao(cartaoId: number): Observable<WsResponse> {
    return this.ws.delete<WsResponse>(`/loja/clientes/cartoes/${cartaoId}`).pipe(map(failOnRefusal));
  }
}
