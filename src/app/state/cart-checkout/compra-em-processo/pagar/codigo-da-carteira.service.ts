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
 * A wallet's code can still be paid after the customer has left its page. Before the purchase is paid in another way,
 * or given up, the code has to be cancelled: otherwise the customer could pay twice, or for nothing.
 */
@Injectable({ providedIn: 'root' })
export class CodigoDaCarteiraService {
  private readonly compraWSService = inject(CompraWSService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly relogio = inject(RelogioDaLojaService);

  /**
   * To be called before a purchase is paid or given up. `codigoAberto`: a code can still be paid, so nothing else may
   * be done. An expired code is cancelled here: it may have been paid in time, or this device's clock is wrong.
   */
  conferirAntesDeEncerrar(filialId: number, compraId: number): Observable<Desfecho & { codigoAberto: boolean }> {
    const isAberto = ({ aberta, fim }: Desfecho) => fim === 'nenhum' && temCodigoAberto(aberta, this.relogio.agora());
    const desfecho$ = this.conferirCompraService.desfechoFinal(filialId, compraId, false);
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

  /** Cancels the code, unless it was paid. */
  encerrarCodigo(
    filialId: number,
    compraId: number,
    pagamentoId: number,
  ): Observable<'pago' | 'cancelado' | 'recusado'> {
    const isPago$ = defer(() =>
      nuloSeRecusado(this.compraWSService.verificarPagamentoDigital(filialId, compraId, pagamentoId)),
    ).pipe(map((verificado) => verificado?.success ?? false));
    const cancelar$ = nuloSeRecusado(
      this.compraWSService.cancelarPagamentoDigital(filialId, compraId, pagamentoId),
    ).pipe(
      // The store may refuse the cancellation because the code has just been paid.
      switchMap((cancelado) =>
        cancelado ? of('cancelado' as const) : isPago$.pipe(map((isPago) => (isPago ? 'pago' : 'recusado'))),
      ),
    );
    return isPago$.pipe(switchMap((isPago) => (isPago ? of('pago' as const) : cancelar$)));
  }
}

const nuloSeRecusado = <Resposta>(pedido$: Observable<Resposta>): Observable<Resposta | null> =>
  pedido$.pipe(catchError((error: ApiError) => (isIncerta(error) ? throwError(() => error) : of(null))));
