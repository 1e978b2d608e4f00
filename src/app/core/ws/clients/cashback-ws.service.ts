/*
 * Reads a customer's cashback balance and statement, and changes the cashback password. The paths
 * don't name the `filial`, so each call passes `filialId` in the options, and `WsService` sends it
 * as a header. Replies are handed on unchecked.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { pathValue } from '@app/core/api/path-value';
import { type WsResponse } from '@app/core/models/api';
import { type ExtratoCashback, type SaldoCashback } from '@app/core/models/cashback';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class CashbackWsService {
  private readonly ws = inject(WsService);

  /** `success` is false if the store has no cashback for this customer. */
  getSaldoCashback(filialId: number): Observable<WsResponse & { saldo?: SaldoCashback }> {
    return this.ws.get('/loja/cashback/saldo', { filialId });
  }

  /** `dataInicial` and `dataFinal` are dates in ISO format. */
  getExtratoCashback(
    filialId: number,
    dataInicial: string,
    dataFinal: string,
  ): Observable<WsResponse & { extrato?: ExtratoCashback[] }> {
    return this.ws.get(`/loja/cashback/extrato/${pathValue(dataInicial)}/${pathValue(dataFinal)}`, { filialId });
  }

  /**
   * A refusal with status 200 arrives as an ordinary value, not as an error, so the caller must
   * look at `success` before it reports the password as changed.
   */
  alterarSenhaCashback(filialId: number, novaSenha: string): Observable<WsResponse> {
    return this.ws.post('/loja/cashback/alterar-senha', { nova_senha: novaSenha }, { filialId });
  }
}
