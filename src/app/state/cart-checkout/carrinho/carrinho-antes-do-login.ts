import { inject } from '@angular/core';
import { catchError, filter, type Observable, of, switchMap, timeout } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/**
 * Each way in waits for it: what reaches a visitor's cart after the login stays behind.
 */
export const injectCarrinhoAntesDoLogin = (): Observable<unknown> => {
  const { tudoRespondido$ } = inject(CarrinhoItensFacade);
  return inject(CarrinhoFacade).qtdItensConhecida$.pipe(
    timeout(5000),
    catchError(() => of(0)),
    switchMap(() => tudoRespondido$.pipe(filter(Boolean), comPaciencia)),
  );
};
