import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/**
 * Shows a message about a failed request, but only once for each failure. Usually `httpErrorInterceptor` calls
 * `mostrar`. If the store may have made a change in spite of the failure, the interceptor leaves the message to the
 * caller of the request, which can ask the store first.
 */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  mostrar(falha: ApiError, texto = textoDaFalha(falha)): void {
    if (!falha.jaAvisada) this.messageService.openErrorMessage(texto, 2);
  }
}
