import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, filter, switchMap, timer, withLatestFrom } from 'rxjs';
import { whileInFront } from '@app/core/device/while-in-front';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/**
 * For the constructor of a page that shows the cart: what couldn't be read is asked for again, ever more slowly. A cart in
 * another store waits for the customer's answer.
 */
export const insistirNoCarrinho = (): void => {
  const carrinhoFacade = inject(CarrinhoFacade);
  inject(CarrinhoItensFacade)
    .semLeitura$.pipe(
      // Each try counts twice: it begins, and it fails.
      switchMap((semLeitura, vez) => (semLeitura ? timer(1000 * 2 ** (vez / 2)) : EMPTY)),
      withLatestFrom(carrinhoFacade.carrinhoEmOutroCD$),
      filter(([, emOutroCD]) => !emOutroCD),
      whileInFront(),
      takeUntilDestroyed(),
    )
    .subscribe(() => carrinhoFacade.insistirNoCarrinho());
};
