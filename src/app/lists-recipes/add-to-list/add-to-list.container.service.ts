/*
 * Checks the login, gets the window's code, opens it as a modal and then hands the product to the
 * new component. A flag for other code to observe goes up once the window is open and down when
 * the product has been added or the customer closes it. The promise for the code is kept between
 * presses, so later openings need no new download.
 */
import { createNgModule, EnvironmentInjector, inject, Injectable, type Type } from '@angular/core';
import { Router } from '@angular/router';
import { BehaviorSubject, firstValueFrom, take } from 'rxjs';
import { type Produto } from '@app/core/models/produto';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { type AddToListContainerComponent } from '@app/lists-recipes/add-to-list/add-to-list.container';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** Opens the window "Adicionar à Lista", or the login page if the customer isn't logged in. */
@Injectable({ providedIn: 'root' })
export class AddToListContainerService {
  private readonly router = inject(Router);
  private readonly injector = inject(EnvironmentInjector);
  private readonly modalService = inject(ModalService);
  private readonly windowCode = inject(WindowCodeService);
  private readonly isLogged$ = inject(ClienteFacade).isLogged$;

  private readonly isOpen = new BehaviorSubject(false);
  readonly isModalOpen$ = this.isOpen.asObservable();

  private modal: Promise<Type<AddToListContainerComponent>> | undefined;

  async adicionarNaLista(produto: Produto): Promise<void> {
    // Takes the login state once, at the press, and waits if none has been emitted yet.
    if (!(await firstValueFrom(this.isLogged$))) {
      await this.router.navigateByUrl('/login');
      return;
    }
    const modal = await this.windowCode.load(() => this.loadModal());
    // Leaving here, or below if the modal service returns no content, happens before the flag is
    // raised, so it never reports a window that didn't open.
    if (!modal) return;
    const content = this.modalService.openModal(modal, { bottom: true });
    if (!content) return;

    this.isOpen.next(true);
    // The component already exists at this point, so it can't read `product` in its constructor.
    content.setInput('product', produto);
    content.instance.addedToList.subscribe(() => {
      this.isOpen.next(false);
      void this.modalService.clearModal();
    });
    // The customer's own closing is reported by the modal service and not by the component, so the
    // flag has to be lowered here as well.
    this.modalService.closeClick.pipe(take(1)).subscribe(() => this.isOpen.next(false));
  }

  /** Downloads the window's code once. After a failed download, the next press tries again. */
  private loadModal(): Promise<Type<AddToListContainerComponent>> {
    // Keeps the promise and not its result, so a second press during the download joins the first.
    // The error is thrown again so that the caller still learns of it.
    return (this.modal ??= this.load().catch((error: unknown) => {
      this.modal = undefined;
      throw error;
    }));
  }

  private async load(): Promise<Type<AddToListContainerComponent>> {
    const [{ AddToListModule }, { AddToListContainerComponent }] = await Promise.all([
      import('@app/lists-recipes/add-to-list/add-to-list.module'),
      import('@app/lists-recipes/add-to-list/add-to-list.container'),
    ]);
    // No route creates this module here, so it is done by hand. This runs the constructors of the
    // module and its imports before the window's component is created, with the application's
    // injector as parent.
    createNgModule(AddToListModule, this.injector);
    return AddToListContainerComponent;
  }
}
