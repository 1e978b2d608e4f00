import { inject } from '@angular/core';
import { filter, type Observable } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';

/**
 * Each login waits until this emits: when the store has answered all changes of the cart, or after 20 s. A later change
 * would stay behind in the visitor's cart.
 */
export const injectCarrinhoAntesDoLogin = (): Observable<unknown> =>
  inject(CarrinhoItensFacade).tudoRespondido$.pipe(filter(Boolean), comPaciencia);
