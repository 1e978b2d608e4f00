import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/**
 * Shows a message about a failed request, but only once for each failure. In most cases `httpErrorInterceptor` calls
 * `mostrar`. After a change without a sure answer, the code that sent the request first asks the store whether the
 * change was made, and then calls `mostrar`.
 */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  mostrar(falha: ApiError, texto = textoDaFalha(falha)): void {
    if (!falha.jaAvisada) this.messageService.openErrorMessage(texto, 2);
  }
}
