import { inject, Injectable } from '@angular/core';
import { type CanDeactivate } from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { PagamentoService } from '@app/payment/totais/pagamento.service';

/** Keeps the customer with a wallet's code while that can be paid. */
@Injectable()
export class SaidaCarteiraDigitalGuard implements CanDeactivate<unknown> {
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly pagamentoService = inject(PagamentoService);

  canDeactivate(): boolean {
    return !this.pagamentoService.timerCarteiraDigitalIsRunning$.value || !this.clienteTokenService.getToken();
  }
}
