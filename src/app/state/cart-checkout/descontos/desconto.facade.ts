/*
 * Wraps the discount state so that callers neither dispatch actions nor select from the store
 * themselves. The commands only dispatch: their results arrive later through the streams, after
 * the effects have asked the store and the reducer has taken in the answer. The one exception
 * sends its own request and leaves the state alone.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { map, type Observable, switchMap, take } from 'rxjs';
import { type CodigoPromocional } from '@app/core/models/desconto';
import { DescontoWsService } from '@app/core/ws/clients/desconto-ws.service';
import { SEM_CODIGO, valorDoDesconto } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { DescontoActions } from '@app/state/cart-checkout/descontos/desconto.actions';
import { descontoSelectors } from '@app/state/cart-checkout/descontos/desconto.selectors';

/**
 * The customer's promotion code, and the discounts of the open purchase. Without an open purchase, the discounts that
 * every customer gets.
 */
@Injectable({ providedIn: 'root' })
export class DescontoFacade {
  private readonly store = inject(Store);
  private readonly descontoWsService = inject(DescontoWsService);

  readonly loading$ = this.store.select(descontoSelectors.isLoading);
  readonly naoLidos$ = this.store.select(descontoSelectors.hasError);
  readonly descontos$ = this.store.select(descontoSelectors.getDescontos);
  readonly totalDesconto$ = this.store.select(descontoSelectors.getTotalDesconto);
  readonly codigoPromocional$ = this.store.select(descontoSelectors.getCodigoPromocional);

  getDescontos(): void {
    this.store.dispatch(DescontoActions.getDescontos());
  }

  /**
   * An accepted code replaces the current one, and a rejected code replaces it with `SEM_CODIGO`.
   * If the request itself fails, the earlier code stays.
   */
  validarCodigo(codigo: string): void {
    this.store.dispatch(DescontoActions.validarCodigo({ codigo }));
  }

  removerCodigo(): void {
    this.setarCodigo(SEM_CODIGO);
  }

  /**
   * Takes the code as it is, without a check here. With a purchase open, the change makes the
   * effects read that purchase's discounts again.
   */
  setarCodigo(codigoPromocional: CodigoPromocional): void {
    this.store.dispatch(DescontoActions.setarCodigo({ codigoPromocional }));
  }

  getDescontosCompra(compraId: number): void {
    this.store.dispatch(DescontoActions.getDescontosCompra({ compraId }));
  }

  /** Reads the total of all discounts that don't depend on the payment method, without putting it into the state. */
  getTotalSemForma(filialId: number, compraId: number): Observable<number> {
    // `take(1)` uses the code of this moment: without it, a later change of code would send
    // another request. An answer without discounts gives 0.
    return this.codigoPromocional$.pipe(
      take(1),
      switchMap(({ codigo }) => this.descontoWsService.getDescontos({ filialId, compraId, codigo })),
      map(({ descontos }) => sumBy(descontos?.descontos ?? [], valorDoDesconto)),
    );
  }

  /**
   * Drops the promotion code along with the discounts.
   */
  resetDescontos(): void {
    this.store.dispatch(DescontoActions.resetDescontos());
  }
}
