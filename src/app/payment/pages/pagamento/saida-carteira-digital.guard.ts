import { inject, Injectable } from '@angular/core';
import { type CanDeactivate } from '@angular/router';
import { type Observable, of } from 'rxjs';
import { GoBackService } from '@app/core/device/go-back.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/** Keeps the customer with a wallet's code while that can be paid. */
@Injectable()
export class SaidaCarteiraDigitalGuard implements CanDeactivate<unknown> {
  private readonly goBackService = inject(GoBackService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  canDeactivate(): Observable<boolean> {
    const livre = !this.compraEmProcessoService.temCodigoAberto || !this.clienteTokenService.getToken();
    return livre ? of(true) : this.goBackService.stay();
  }
}
