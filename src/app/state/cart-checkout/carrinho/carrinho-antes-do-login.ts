import { inject } from '@angular/core';
import { filter, type Observable } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';

/**
 * Emits once the store has answered all changes of the cart, or after 20 s at the latest. Each login waits for this: a
 * change that reached the store after the login would be missing from the customer's cart.
 */
export const injectCarrinhoAntesDoLogin = (): Observable<unknown> =>
  inject(CarrinhoItensFacade).tudoRespondido$.pipe(filter(Boolean), comPaciencia);
