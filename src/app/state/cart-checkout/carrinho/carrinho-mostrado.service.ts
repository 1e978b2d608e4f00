import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { temDialogo } from '@app/core/http/tem-dialogo';
import { type ApiError } from '@app/core/models/api';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { mesmasLinhas } from '@app/state/cart-checkout/carrinho-itens/mesmas-linhas';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { type CarrinhoLido, RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';

/**
 * Checks before a purchase that the store's cart is still the one on the screen: prices may have changed, or another
 * device may have changed the cart.
 */
@Injectable({ providedIn: 'root' })
export class CarrinhoMostradoService {
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);
  private readonly recusaService = inject(RecusaService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly mostrado = inject(Store).selectSignal(carrinhoItensSelectors.getMostrado);

  /**
   * Remembers the cart on the screen. Call this when the customer presses the button that makes the purchase. Call the
   * returned function right before the purchase is made: it emits true if the store's cart is still the remembered one.
   * If the cart has changed, the function shows the new cart, tells the customer, and emits false.
   */
  anotar(): (filialId: number, cdId: number) => Observable<boolean> {
    const mostrado = this.mostrado();
    if (!mostrado) this.carrinhoFacade.getAllCarrinho();
    const aindaVale = ({ carrinho, itens }: CarrinhoLido): boolean =>
      // Accept an empty cart: its products may already be in a purchase. The app finds that purchase when the store
      // refuses to make a new one.
      !carrinho?.quantidade ||
      (mostrado !== null && mostrado.carrinhoId === carrinho.carrinho_id && mesmasLinhas(mostrado.itens, itens));

    // Usually a single request is enough, because the answer to `getCarrinho` includes the cart's lines. Only if the
    // cart seems to have changed, read it again with all its data, and put it into the state.
    return (filialId, cdId) =>
      this.carrinhoService.getCarrinho(filialId, cdId, true).pipe(
        map(({ data }) => aindaVale({ carrinho: data, itens: data?.itens ?? [] })),
        catchError(() => of(false)),
        switchMap((vale) =>
          vale ? of(true) : this.relerCarrinhoService.atualizar(filialId, cdId).pipe(map(aindaVale)),
        ),
        tap((vale) => {
          // If no cart was on the screen, none has changed: the customer now sees the cart, and can press again.
          if (!vale && mostrado) this.manterCarrinhoService.dizerQueMudou();
        }),
        catchError((error: ApiError) => {
          if (!temDialogo(error)) this.recusaService.mostrar(error);
          return of(false);
        }),
      );
  }
}
