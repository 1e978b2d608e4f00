import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, map, type Observable } from 'rxjs';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/**
 * False while a login decides which cart the customer has: until then none can be read. Where visitors have none, there
 * is nothing to decide; where the decision has to wait, their own is read meanwhile.
 */
export const injectComparado = (): Observable<boolean> =>
  combineLatest([
    inject(Store).select(carrinhoSelectors.isComparado()),
    inject(Store).select(carrinhoSelectors.isAdiado()),
    inject(ParametrosFacade).permitirCarrinhoAnonimo$,
  ]).pipe(map(([comparado, adiado, permitirAnonimo]) => comparado || adiado || !permitirAnonimo));
