/*
 * Checks the number of items against the limit of a delivery type before the type is selected.
 * Nothing is compared or shown until the caller subscribes.
 */
import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, take, tap } from 'rxjs';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';

@Injectable({ providedIn: 'root' })
export class LimiteItensService {
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly messageService = inject(MessageService);

  /**
   * Emits true if the delivery type allows as many items as the cart or the open purchase has. Otherwise shows a
   * message, and emits false.
   */
  conferirLimite({ quantidade_maxima_itens: limite }: TipoEntrega): Observable<boolean> {
    // An open purchase goes before the cart: with 12 items in the purchase, 3 in the cart and a
    // limit of 10, the type is refused. A limit of 0 or null means no limit. `take(1)` ends the
    // check, so later changes of the cart show no message.
    return combineLatest([this.carrinhoFacade.qtdItensCarrinho$, this.compraProviderFacade.compraGuardada$]).pipe(
      take(1),
      map(([noCarrinho, compra]) => !limite || (compra?.total_itens ?? noCarrinho) <= limite),
      tap((aceita) => {
        if (aceita) return;
        const texto = 'Você excedeu o limite de itens permitidos para esse tipo de entrega.';
        this.messageService.openErrorMessage(texto, 5);
      }),
    );
  }
}
