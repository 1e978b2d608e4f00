/*
 * Opens the sheet as a modal, fills in its inputs from outside and closes it when its content asks
 * for that.
 */
import { inject, Injectable } from '@angular/core';
import { type Produto } from '@app/core/models/produto';
import { ModalService } from '@app/core/overlays/modal.service';
import { MinhaListaOptionsContainerComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/minha-lista-options.container';

/** Opens the sheet with the actions for one product of a list. */
@Injectable({ providedIn: 'root' })
export class MinhaListaOptionsService {
  private readonly modalService = inject(ModalService);

  listOptions(produto: Produto, listaId: number): void {
    const content = this.modalService.openModal(MinhaListaOptionsContainerComponent, { bottom: true });
    // Without content there is nothing to fill in or listen to.
    if (!content) return;
    // Signal inputs are read-only on the instance, so they are set through the component's
    // reference.
    content.setInput('produto', produto);
    content.setInput('listaId', listaId);
    // Angular ends this subscription when the content is destroyed.
    content.instance.closeModal.subscribe(() => void this.modalService.clearModal());
  }
}
