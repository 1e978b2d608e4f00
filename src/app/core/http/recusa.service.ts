import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/**
 * Shows a message about a failed request, but never twice about the same failure. `httpErrorInterceptor` calls it for
 * readings and clear refusals. For a change without a sure answer the caller does, once it knows that nothing was done.
 */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  mostrar(falha: ApiError, texto = textoDaFalha(falha)): void {
    if (!falha.jaAvisada) this.messageService.openErrorMessage(texto, 2);
  }
}
