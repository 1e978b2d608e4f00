import { inject, Injectable } from '@angular/core';
import { Storage } from '@app/core/environment/tokens';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

const CHAVE = 'carrinho-repetido';

/**
 * Whoever gives a purchase up has its products put into a cart first. Where the purchase stays all the same and is paid,
 * they must not be bought there too, also when the app was loaded anew in between.
 */
@Injectable({ providedIn: 'root' })
export class CarrinhoRepetidoService {
  private readonly storage = inject(Storage);
  private readonly carrinhoFacade = inject(CarrinhoFacade);

  /** `isNovo`: the cart holds nothing else. */
  anotar(compraId: number, carrinhoId: number | undefined, isNovo: boolean): void {
    if (carrinhoId) this.storage.setItem(CHAVE, JSON.stringify([compraId, carrinhoId, isNovo]));
  }

  isRepetida(compraId: number, carrinhoId: number | undefined): boolean {
    const [repetida, noCarrinho] = this.anotada();
    return repetida === compraId && noCarrinho === carrinhoId;
  }

  compraPaga(compraId: number): void {
    const [repetida, carrinhoId, isNovo] = this.anotada();
    this.storage.removeItem(CHAVE);
    if (repetida === compraId && carrinhoId && isNovo) this.carrinhoFacade.removerCarrinho(carrinhoId);
  }

  private anotada() {
    return JSON.parse(this.storage.getItem(CHAVE) ?? '[]') as [
      compraId?: number,
      carrinhoId?: number,
      isNovo?: boolean,
    ];
  }
}
