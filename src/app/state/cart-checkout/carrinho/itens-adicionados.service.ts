import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';

/** Offers to open the cart after a whole list was added to it. */
@Injectable({ providedIn: 'root' })
export class ItensAdicionadosService {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly esvaziando = inject(CarrinhoItensFacade).esvaziando;

  oferecerFinalizarCompra(quais: 'Itens' | 'Ingredientes' = 'Itens'): void {
    // The cart is being emptied: it loses the new products too.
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
