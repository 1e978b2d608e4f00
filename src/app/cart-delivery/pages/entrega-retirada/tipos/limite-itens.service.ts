import { inject, Injectable } from '@angular/core';
import { map, type Observable, take, tap } from 'rxjs';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/** Some types take only so many items. */
@Injectable({ providedIn: 'root' })
export class LimiteItensService {
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly messageService = inject(MessageService);

  /** Answers once, and says so where the cart holds too much. */
  aceita({ quantidade_maxima_itens: limite }: TipoEntrega): Observable<boolean> {
    return this.carrinhoFacade.qtdItensCarrinho$.pipe(
      take(1),
      map((quantidade) => !limite || quantidade <= limite),
      tap((aceita) => {
        if (aceita) return;
        const texto = 'Você excedeu o limite de itens permitidos para esse tipo de entrega.';
        this.messageService.openErrorMessage(texto, 5);
      }),
    );
  }
}
