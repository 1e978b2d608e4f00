import { inject, Injectable } from '@angular/core';
import { type Action } from '@ngrx/store';
import { catchError, type Observable, of, switchMap, tap } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { jaPaga } from '@app/state/cart-checkout/compra-em-processo/pagar/ja-paga';

type Falhou = Action & { error: ApiError };

/**
 * Finds out what the store has done after a failed payment or a failed cancellation of a wallet's code, and updates the
 * state.
 */
@Injectable({ providedIn: 'root' })
export class DepoisDaFalhaService {
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly recusaService = inject(RecusaService);

  /**
   * Emits the actions that update the state after a failed request. Shows the failure to the customer, unless the store
   * has carried the request out, and only its answer was lost.
   *
   * `feito`: returns true if the open purchase shows that the request was carried out.
   */
  conferir(
    filialId: number,
    compraId: number,
    falhou: Falhou,
    feito: (compra: CompraEmProcesso | null) => boolean = () => false,
  ): Observable<Action> {
    const { error } = falhou;
    const semResposta = isIncerta(error);
    if (!semResposta) this.recusaService.mostrar(error);
    return this.conferirCompraService.desfechoFinal(filialId, compraId).pipe(
      tap(({ fim, aberta }) => {
        if (semResposta && fim === 'nenhum' && !feito(aberta)) this.recusaService.mostrar(error);
      }),
      switchMap((desfecho) => this.continuar(compraId, desfecho, falhou)),
      catchError(() => {
        if (semResposta) this.recusaService.mostrar(error);
        // Keep trying in the background to read the purchase.
        return of(falhou, CompraEmProcessoActions.getCompraEmProcesso(true), RELER_CARRINHO);
      }),
    );
  }

  continuar(compraId: number, { aberta, fim, compra_status_id }: Desfecho, falhou: Falhou): Action[] {
    if (fim === 'paga') return [jaPaga(compraId, compra_status_id)];
    const lida = aberta
      ? CompraEmProcessoActions.getCompraEmProcessoSuccess({ compra: aberta })
      : CompraEmProcessoActions.getCompraEmProcessoEmpty();
    return fim === 'carrinho' ? [lida, RELER_CARRINHO, falhou] : [lida, falhou];
  }
}

/** Reads the cart again: if the purchase was given up, its products are back in the cart. */
const RELER_CARRINHO = CarrinhoActions.getAllCarrinho({ calado: true });
