import { inject } from '@angular/core';
import { catchError, type Observable, of, timeout } from 'rxjs';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/** Each way in waits for it: after the login nobody can tell any more whether there was a visitor's cart to take along. */
export const injectCarrinhoAntesDoLogin = (): Observable<unknown> =>
  inject(CarrinhoFacade).qtdItensConhecida$.pipe(
    timeout(5000),
    catchError(() => of(0)),
  );
