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
} from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { jaPaga } from '@app/state/cart-checkout/compra-em-processo/ja-paga';

type Falhou = Action & { error: ApiError };

/** Where a purchase's payment, its return or a code's cancellation didn't go as asked, what it has become leads on. */
@Injectable({ providedIn: 'root' })
export class DepoisDaFalhaService {
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly recusaService = inject(RecusaService);

  /**
   * Only the store knows what a failed write has done. Of a missing answer the customer is told if that is nothing;
   * `feito` tells by a purchase that still waits for its payment.
   */
  conferir(
    filialId: number,
    compraId: number,
    falhou: Falhou,
    feito: (compra: CompraEmProcesso | null) => boolean = () => false,
  ): Observable<Action> {
    const { error } = falhou;
    if (error.status === 401) return of(falhou);
    const semResposta = isIncerta(error);
    if (!semResposta) this.recusaService.mostrar(error);
    return this.conferirCompraService.desfechoFinal(filialId, compraId).pipe(
      tap(({ fim, aberta }) => {
        if (semResposta && fim === 'nenhum' && !feito(aberta)) this.recusaService.mostrar(error);
      }),
      switchMap((desfecho) => this.continuar(compraId, desfecho, falhou)),
      catchError(() => {
        if (semResposta) this.recusaService.mostrar(error);
        // What has become of it is still to be found out.
        return of(falhou, CompraEmProcessoActions.getCompraEmProcesso(true), RELER_CARRINHO);
      }),
    );
  }

  /** Paid, or what is open now. */
  continuar(compraId: number, { aberta, fim, compra_status_id }: Desfecho, falhou: Falhou): Action[] {
    if (fim === 'paga') return [jaPaga(compraId, compra_status_id)];
    const lida = aberta
      ? CompraEmProcessoActions.getCompraEmProcessoSuccess({ compra: aberta })
      : CompraEmProcessoActions.getCompraEmProcessoEmpty();
    return fim === 'carrinho' ? [lida, RELER_CARRINHO, falhou] : [lida, falhou];
  }
}

/** The purchase's products may be there again. */
const RELER_CARRINHO = CarrinhoActions.getAllCarrinho({ calado: true });
