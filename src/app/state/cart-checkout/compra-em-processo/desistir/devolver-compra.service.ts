import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type ApiError } from '@app/core/models/api';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira.service';
import { injectAvisoDeEspera } from '@app/state/cart-checkout/compra-em-processo/pagar/aviso-de-espera';

/** Ends a purchase at the store, which turns it into a cart again. */
@Injectable({ providedIn: 'root' })
export class DevolverCompraService {
  private readonly compraApiService = inject(CompraApiService);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly avisarDaEspera = injectAvisoDeEspera();

  /** Fails for a purchase that is paid, or that a wallet's code may still pay. */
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

  /** `preparar$` runs right before the purchase ends. Emits false if another device had ended the purchase already. */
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

/** Why a purchase can't be given up: it is paid, or a wallet's code may still pay it. */
export const EM_PAGAMENTO: ApiError = {
  status: 400,
  error: { error: { message: 'Sua compra está em processo de finalização.' } },
};
