import { inject, Injectable } from '@angular/core';
import { type CanDeactivate } from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/**
 * Keeps the customer on the page of the wallet's code while the customer can still pay with that code. On another page,
 * the customer could pay a second time. After a logout, the customer may leave.
 */
@Injectable()
export class SaidaCarteiraDigitalGuard implements CanDeactivate<unknown> {
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  canDeactivate(): boolean {
    return !this.compraEmProcessoService.temCodigoAberto || !this.clienteTokenService.getToken();
  }
}
