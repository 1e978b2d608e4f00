import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import {
  pagamentoDaCarteira,
  temCodigoAberto,
} from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';

/**
 * Cancels the code of a digital wallet, such as a PIX code, before the purchase is paid in another way or given up.
 * Otherwise, the customer could still pay with the code.
 */
@Injectable({ providedIn: 'root' })
export class CodigoDaCarteiraService {
  private readonly compraWSService = inject(CompraWSService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly relogio = inject(RelogioDaLojaService);

  /**
   * Checks whether a purchase can be paid or given up. If the result has `codigoAberto: true`, do neither: the customer
   * can still pay with the wallet's code.
   *
   * Also cancels a code that seems to have expired: this device's clock may be wrong, and the code still valid.
   */
  conferirAntesDeEncerrar(filialId: number, compraId: number): Observable<Desfecho & { codigoAberto: boolean }> {
    const isAberto = ({ aberta, fim }: Desfecho) => fim === 'nenhum' && temCodigoAberto(aberta, this.relogio.agora());
    const desfecho$ = this.conferirCompraService.desfechoFinal(filialId, compraId, {
      calada: false,
      insistente: false,
    });
    return desfecho$.pipe(
      switchMap((desfecho) => {
        const carteira = pagamentoDaCarteira(desfecho.aberta);
        if (desfecho.fim !== 'nenhum' || !carteira?.id || isAberto(desfecho)) return of(desfecho);
        return this.encerrarCodigo(filialId, compraId, carteira.id).pipe(
          switchMap((fim) => {
            if (fim === 'pago') return desfecho$;
            if (fim === 'recusado' && !this.relogio.isAcertado) this.relogio.acertar(carteira.created);
            return of(desfecho);
          }),
        );
      }),
      map((desfecho) => ({ ...desfecho, codigoAberto: isAberto(desfecho) })),
    );
  }

  /** Cancels the wallet's code, unless the customer has already paid with it. */
  encerrarCodigo(
    filialId: number,
    compraId: number,
    pagamentoId: number,
  ): Observable<'pago' | 'cancelado' | 'recusado'> {
    const isPago$ = defer(() => this.conferirCompraService.isCodigoPago(filialId, compraId, pagamentoId));
    const cancelar$ = nuloSeRecusado(
      this.compraWSService.cancelarPagamentoDigital(filialId, compraId, pagamentoId),
    ).pipe(
      // The store may refuse to cancel the code because the customer has just paid with it.
      switchMap((cancelado) =>
        cancelado ? of('cancelado' as const) : isPago$.pipe(map((isPago) => (isPago ? 'pago' : 'recusado'))),
      ),
    );
    return isPago$.pipe(switchMap((isPago) => (isPago ? of('pago' as const) : cancelar$)));
  }
}

const nuloSeRecusado = <Resposta>(pedido$: Observable<Resposta>): Observable<Resposta | null> =>
  pedido$.pipe(catchError((error: ApiError) => (isIncerta(error) ? throwError(() => error) : of(null))));
