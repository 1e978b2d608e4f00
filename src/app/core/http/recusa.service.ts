import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/**
 * Tells the customer of a failure, unless that is done. The request layer uses it for readings and plain refusals;
 * whoever sends a change uses it too, once it is sure that nothing was done.
 */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  mostrar(falha: ApiError, texto = textoDaFalha(falha)): void {
    if (!falha.jaAvisada) this.messageService.openErrorMessage(texto, 2);
  }
}
