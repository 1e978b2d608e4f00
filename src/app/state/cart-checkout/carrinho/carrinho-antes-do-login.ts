import { inject } from '@angular/core';
import { filter, type Observable } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';

/** Each login waits for this: what reached the visitor's cart later would stay behind. */
export const injectCarrinhoAntesDoLogin = (): Observable<unknown> =>
  inject(CarrinhoItensFacade).tudoRespondido$.pipe(filter(Boolean), comPaciencia);
