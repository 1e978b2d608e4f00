import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type CodigoPromocional } from '@app/core/models/desconto';
import { DescontoActions } from '@app/state/cart-checkout/descontos/desconto.actions';
import { descontoSelectors } from '@app/state/cart-checkout/descontos/desconto.selectors';

/** Discounts of the branch or of a purchase, and the customer's promotion code. */
@Injectable({ providedIn: 'root' })
export class DescontoFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(descontoSelectors.isLoading());
  /** What the purchase is granted couldn't be read. */
  readonly naoLidos$ = this.store.select(descontoSelectors.isNaoLidos());
  readonly error$ = this.store.select(descontoSelectors.getError());
  readonly descontos$ = this.store.select(descontoSelectors.getDescontos());
  readonly totalDesconto$ = this.store.select(descontoSelectors.getTotalDesconto());
  readonly codigoPromocional$ = this.store.select(descontoSelectors.getCodigoPromocional());

  getDescontos(): void {
    this.store.dispatch(DescontoActions.getDescontos());
  }

  validarCodigo(codigo: string): void {
    this.store.dispatch(DescontoActions.validarCodigo({ codigo }));
  }

  removerCodigo(codigo: string): void {
    this.store.dispatch(DescontoActions.removerCodigo({ codigo }));
  }

  setarCodigo(codigoPromocional: CodigoPromocional): void {
    this.store.dispatch(DescontoActions.setarCodigo({ codigoPromocional }));
  }

  getDescontosCompra(compraId: number): void {
    this.store.dispatch(DescontoActions.getDescontosCompra({ compraId }));
  }

  resetDescontos(): void {
    this.store.dispatch(DescontoActions.resetDescontos());
  }
}
