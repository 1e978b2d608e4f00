import { inject, Injectable } from '@angular/core';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

/** Whether the request layer tells the customer. It leaves a refused request without a `message` to whoever made it. */
export const isDitaPelaCamada = ({ status, error }: ApiError): boolean =>
  status !== 400 || typeof error === 'string' || Boolean(error?.message);

/** For whoever has nothing better to do with a refusal than to show it. */
@Injectable({ providedIn: 'root' })
export class RecusaService {
  private readonly messageService = inject(MessageService);

  /** Says what the request layer hasn't said yet. A reply that only its reader refuses has no address. */
  mostrar(recusa: ApiError): void {
    if (!recusa.url || !isDitaPelaCamada(recusa)) this.messageService.openErrorMessage(textoDaFalha(recusa), 1.5);
  }
}
