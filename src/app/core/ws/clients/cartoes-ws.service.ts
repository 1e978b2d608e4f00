import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { type WsResponse } from '@app/core/models/api';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type BandeiraCartao } from '@app/core/models/forma-pagamento';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class CartoesWsService {
  private readonly ws = inject(WsService);

  getCartoesSalvos(
    filialId: number,
    cdId: number,
    tipoEntregaId: number,
  ): Observable<WsResponse & { cartoes: CartaoSalvo[] }> {
    return this.ws.get(
      `/loja/clientes/cartoes/filial/${filialId}/centro_distribuicao/${cdId}/tipo_entrega/${tipoEntregaId}`,
    );
  }

  /** Finds the payment method of a card by its number. A brand that the store refuses is an ordinary reply. */
  buscarBandeiraCartao(cdId: number, bin: string, tipoPagamento: TipoPagamento): Observable<BandeiraCartao> {
    return this.ws.post(`/loja/forma_pagamentos/cd/${cdId}/tipo_pagamento/${tipoPagamento}`, { bin });
  }

  deletarCartao(cartaoId: number): Observable<WsResponse> {
    return this.ws.delete(`/loja/clientes/cartoes/${cartaoId}`);
  }
}
