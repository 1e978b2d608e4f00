import { inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { ModalTrocoComponent } from '@app/checkout/cards/pagamento/modal-troco.component';
import { ModalService } from '@app/core/overlays/modal.service';

@Injectable({ providedIn: 'root' })
export class ModalTrocoService {
  private readonly modalService = inject(ModalService);
  private readonly valores = new Subject<number>();

  readonly valorTrocoEventEmitter = this.valores.asObservable();

  selecionarTroco(totalCompra: number, valorTroco = 0): void {
    const modal = this.modalService.openModal(ModalTrocoComponent);
    if (!modal) return;
    modal.setInput('totalCompra', totalCompra);
    modal.setInput('valorTroco', valorTroco);
    modal.instance.alterarValorTrocoEvent.subscribe((valor) => {
      this.valores.next(valor);
      // Close the modal, unless it is being destroyed because another modal replaces it: `clearModal` would then act on
      // the other modal.
      if (!modal.hostView.destroyed) void this.modalService.clearModal();
    });
  }
}
