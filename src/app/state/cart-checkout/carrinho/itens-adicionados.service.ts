import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';

/** Offers to open the cart after many products were added at once, e.g. a whole shopping list. */
@Injectable({ providedIn: 'root' })
export class ItensAdicionadosService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly esvaziando = inject(CarrinhoItensFacade).esvaziando;

  oferecerFinalizarCompra(quais: 'Itens' | 'Ingredientes' = 'Itens'): void {
    // Offer nothing while the cart is being emptied: the new products are removed as well.
    if (this.esvaziando()) return;
    this.dialogService
      .perguntar({
        title: `${quais} adicionados ao carrinho!`,
        subTitle: `Os ${quais.toLowerCase()} foram adicionados ao carrinho. Finalize sua compra!`,
        buttonConfirmText: 'Finalizar compra',
      })
      .pipe(filter((finalizar) => finalizar))
      .subscribe(() => void this.router.navigateByUrl('carrinho'));
  }
}
