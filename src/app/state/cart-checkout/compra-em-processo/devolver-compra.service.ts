import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, type Observable, of, switchMap, throwError, throwIfEmpty } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { type ApiError } from '@app/core/models/api';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira.service';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';

/** What happens to a purchase that is given up, whichever road asks. */
@Injectable({ providedIn: 'root' })
export class DevolverCompraService {
  private readonly compraApiService = inject(CompraApiService);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);

  /** Fails for a purchase that is paid, or that a wallet's code may still pay. */
  podeDesistir(filialId: number, compraId: number): Observable<Desfecho> {
    return this.codigoDaCarteiraService
      .antesDeEncerrar(filialId, compraId)
      .pipe(
        switchMap((desfecho) =>
          desfecho.fim === 'paga' || desfecho.codigoAberto ? throwError(() => EM_PAGAMENTO) : of(desfecho),
        ),
      );
  }

  /**
   * Turns it into a cart again, `preparar$` first, unless it is one already; else it fails with the store's own refusal.
   */
  devolver(filialId: number, compraId: number, preparar$: Observable<unknown> = of(null)): Observable<unknown> {
    return this.podeDesistir(filialId, compraId).pipe(
      switchMap(({ fim }) =>
        fim === 'carrinho' ? of(null) : preparar$.pipe(switchMap(() => this.continuarComprando(filialId, compraId))),
      ),
    );
  }

  private continuarComprando(filialId: number, compraId: number): Observable<unknown> {
    return this.compraApiService.continuarComprando(filialId, compraId).pipe(
      catchError((recusa: ApiError) => {
        const desfecho$ = recusa.status === 401 ? EMPTY : this.conferirCompraService.desfecho(filialId, compraId);
        return desfecho$.pipe(
          // Whoever takes a purchase that is no more for an open one completes no cart.
          insistir(8, undefined, SILENCE_OF_A_WRITE),
          catchError(() => EMPTY),
          filter(({ fim }) => fim === 'carrinho'),
          throwIfEmpty(() => recusa),
        );
      }),
    );
  }
}

/** Its money may be on the way. */
export const EM_PAGAMENTO: ApiError = {
  status: 400,
  error: { error: { message: 'Sua compra está em processo de finalização.' } },
};
