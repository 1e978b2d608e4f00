import { inject, Injectable } from '@angular/core';
import { type CanDeactivate } from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/**
 * Keeps the customer on the page of a wallet's code while the code can be paid: otherwise the purchase could be paid
 * twice. After a logout the page may be left.
 */
@Injectable()
export class SaidaCarteiraDigitalGuard implements CanDeactivate<unknown> {
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  canDeactivate(): boolean {
    return !this.compraEmProcessoService.temCodigoAberto || !this.clienteTokenService.getToken();
  }
}
