import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, map, type Observable } from 'rxjs';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/**
 * False while a login decides which cart the customer has: until then none can be read. Where visitors have none, there
 * is nothing to decide.
 */
export const injectComparado = (): Observable<boolean> =>
  combineLatest([
    inject(Store).select(carrinhoSelectors.isComparado()),
    inject(ParametrosFacade).permitirCarrinhoAnonimo$,
  ]).pipe(map(([comparado, permitirAnonimo]) => comparado || !permitirAnonimo));
