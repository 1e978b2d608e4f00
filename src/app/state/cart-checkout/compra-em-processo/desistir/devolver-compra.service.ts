import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type ApiError } from '@app/core/models/api';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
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
  private readonly loadingFacade = inject(LoadingFacade);

  /**
   * Checks whether the purchase can be given up. Fails if the purchase is paid, or if the customer can still pay with
   * the code of a digital wallet.
   */
  conferirSePodeDesistir(filialId: number, compraId: number): Observable<Desfecho> {
    const desfecho$ = this.codigoDaCarteiraService.conferirAntesDeEncerrar(filialId, compraId).pipe(
      switchMap((desfecho) => {
        if (desfecho.codigoAberto) return throwError(() => CODIGO_ABERTO);
        return desfecho.fim === 'paga' ? throwError(() => JA_PAGA) : of(desfecho);
      }),
    );
    return this.conferirCompraService.temPagamentoAnotado(compraId)
      ? desfecho$.pipe(this.loadingFacade.ateConferirPagamento())
      : desfecho$;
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

const recusa = (message: string): ApiError => ({ status: 400, error: { error: { message } } });
const JA_PAGA = recusa('Esta compra já foi paga.');
/** The error if a purchase can't be given up, because it can still be paid with the code of a digital wallet. */
export const CODIGO_ABERTO = recusa('O código desta compra ainda pode ser pago. Cancele antes esse pagamento.');
