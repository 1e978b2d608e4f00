import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, take } from 'rxjs';
import { type Produto } from '@app/core/models/produto';
import { ModalService } from '@app/core/overlays/modal.service';
import { MinhaListaOptionsContainerComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/minha-lista-options.container';

/** Opens the sheet with the actions for one product of a list. */
@Injectable({ providedIn: 'root' })
export class MinhaListaOptionsService {
  private readonly modalService = inject(ModalService);

  private readonly isOpen = new BehaviorSubject(false);
  readonly isModalOpen$ = this.isOpen.asObservable();

  listOptions(produto: Produto, listaId: number): void {
    const content = this.modalService.openModal(MinhaListaOptionsContainerComponent, { bottom: true });
    if (!content) return;

    this.isOpen.next(true);
    content.setInput('produto', produto);
    content.setInput('listaId', listaId);
    content.instance.closeModal.subscribe(() => {
      this.isOpen.next(false);
      void this.modalService.clearModal();
    });
    this.modalService.closeClick.pipe(take(1)).subscribe(() => this.isOpen.next(false));
  }
}
