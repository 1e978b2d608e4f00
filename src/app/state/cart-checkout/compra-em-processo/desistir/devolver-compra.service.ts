import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type ApiError } from '@app/core/models/api';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { injectAvisoDeEspera } from '@app/state/cart-checkout/compra-em-processo/aviso-de-espera';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira.service';

/** Asks the store to turn an open purchase into a cart again. */
@Injectable({ providedIn: 'root' })
export class DevolverCompraService {
  private readonly compraApiService = inject(CompraApiService);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly avisarDaEspera = injectAvisoDeEspera();

  /**
   * Checks whether the purchase can be given up. Fails if the purchase is paid, or if the customer can still pay with
   * the code of a digital wallet.
   */
  conferirSePodeDesistir(filialId: number, compraId: number): Observable<Desfecho> {
    const desfecho$ = this.codigoDaCarteiraService
      .conferirAntesDeEncerrar(filialId, compraId)
      .pipe(
        switchMap((desfecho) =>
          desfecho.fim === 'paga' || desfecho.codigoAberto ? throwError(() => EM_PAGAMENTO) : of(desfecho),
        ),
      );
    return this.conferirCompraService.temPagamentoAnotado(compraId) ? this.avisarDaEspera(desfecho$) : desfecho$;
  }

  /** Gives the purchase up, after `preparar$` has run. Emits false if another device had already done so. */
  devolver(filialId: number, compraId: number, preparar$: Observable<unknown> = of(null)): Observable<boolean> {
    return this.conferirSePodeDesistir(filialId, compraId).pipe(
      switchMap(({ fim }) =>
        fim === 'carrinho' ? of(false) : preparar$.pipe(switchMap(() => this.continuarComprando(filialId, compraId))),
      ),
    );
  }

  private continuarComprando(filialId: number, compraId: number): Observable<boolean> {
    const feito$ = this.conferirCompraService
      .desfecho(filialId, compraId)
      .pipe(filter(({ fim }) => fim === 'carrinho'));
    return this.compraApiService.continuarComprando(filialId, compraId).pipe(
      conferirEscrita<unknown>(feito$),
      map(() => true),
    );
  }
}

/**
 * The error if a purchase can't be given up, because it is paid, or can still be paid with the code of a digital
 * wallet.
 */
export const EM_PAGAMENTO: ApiError = {
  status: 400,
  error: { error: { message: 'Sua compra está em processo de finalização.' } },
};
