import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/**
 * Shows a message about a failed request, but only once for each failure. `httpErrorInterceptor` uses this for readings
 * and clear refusals. A change without a sure answer may have been made: its caller finds out first, and then shows the
 * message.
 */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  mostrar(falha: ApiError, texto = textoDaFalha(falha)): void {
    if (!falha.jaAvisada) this.messageService.openErrorMessage(texto, 2);
  }
}
