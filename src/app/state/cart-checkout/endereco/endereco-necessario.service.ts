/*
 * Shows what is missing before payment and, if the customer has no address yet, opens the page for
 * entering one.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { take } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { MessageService } from '@app/core/overlays/message.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** Asks the customer to choose or enter an address: every purchase needs one, even if it is picked up. */
@Injectable({ providedIn: 'root' })
export class EnderecoNecessarioService {
  private readonly router = inject(Router);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly messageService = inject(MessageService);

  pedir(): void {
    // `take(1)` answers each call once. Without it, a later change in the addresses would show the
    // message again and could navigate away.
    this.enderecoFacade.temEnderecos$.pipe(take(1)).subscribe((temEnderecos) => {
      const falta = temEnderecos ? 'escolha um endereço de entrega' : 'cadastre seu endereço';
      this.messageService.openErrorMessage(`Para prosseguir com o pagamento, ${falta}.`, 2);
      // Customers with saved addresses stay on the current page and get only the message.
      if (temEnderecos) return;
      this.enderecoFacade.novoEnderecoDeEntrega();
      const url = this.layoutUtilsService.isDesktop() ? '/entrega-retirada/endereco/novo' : '/minha-conta/endereco';
      // `preserve` keeps the query parameters of the current URL, which the router would otherwise
      // drop.
      void this.router.navigate([url], { queryParamsHandling: 'preserve' });
    });
  }
}
