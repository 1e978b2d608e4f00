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

  anotar(compraId: number, carrinhoId: number | undefined): void {
    if (carrinhoId) this.storage.setItem(CHAVE, JSON.stringify([compraId, carrinhoId]));
  }

  compraPaga(compraId: number): void {
    const [repetida, carrinhoId] = JSON.parse(this.storage.getItem(CHAVE) ?? '[]') as number[];
    this.storage.removeItem(CHAVE);
    if (repetida === compraId && carrinhoId) this.carrinhoFacade.removerCarrinho(carrinhoId);
  }
}
