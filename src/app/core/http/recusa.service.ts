import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/**
 * Shows a message about a failed request, but only once for each failure: `jaAvisada` marks a failure that the customer
 * knows about. The customer is told by the first of these:
 *
 * 1. `RecusaDeAcessoService`, if the login has expired, or too many payments have failed.
 * 2. `httpErrorInterceptor`, unless the request is silent (`calada`) or has failed before (`DE_NOVO`), or its caller
 *    knows more about the failure (`isDeQuemPediu`).
 * 3. The caller of the request, unless a dialog explains the failure (`temDialogo`). Most effects use `mostrarRecusa`.
 */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  mostrar(falha: ApiError, texto = textoDaFalha(falha)): void {
    if (!falha.jaAvisada) this.messageService.openErrorMessage(texto, 2);
  }
}
