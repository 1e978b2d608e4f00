import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { type Observable, Subject, take } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';

/** Asks for the customer's CEP, before a sign-up or the choice of a delivery. */
@Injectable({ providedIn: 'root' })
export class ValidarCepContainerService {
  private readonly router = inject(Router);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly modalService = inject(ModalService);
  private readonly windowCodeService = inject(WindowCodeService);
  private readonly cepFacade = inject(CepFacade);

  /**
   * Opens a window that asks for the customer's CEP. Emits true if the store delivers to the CEP, false if it only
   * offers a pick-up. Completes without a value if the customer closes the window, or asks to be told when the store
   * delivers to the CEP.
   *
   * `redirectTo`: the page that opens after the answer, but only on phones. If `redirectTo` is missing, the sign-up
   * opens.
   */
  validarCep(redirectTo?: string): Observable<boolean> {
    const resposta$ = new Subject<boolean>();
    this.cepFacade.cepReset();
    void this.abrir(resposta$, redirectTo);
    return resposta$;
  }

  private async abrir(resposta$: Subject<boolean>, redirectTo: string | undefined): Promise<void> {
    const codigo = await this.windowCodeService.load(
      () => import('@app/cart-delivery/validar-cep/validar-cep.container'),
    );
    if (!codigo) return resposta$.complete();
    const tela = this.modalService.openModal(codigo.ValidarCepContainerComponent, { bottom: true })?.instance;
    if (!tela) return resposta$.complete();

    tela.solicitacaoEnviadaSuccess.subscribe(() => {
      void this.modalService.clearModal();
      void this.router.navigateByUrl('/');
      resposta$.complete();
    });
    tela.validateSuccess.subscribe((atendido) => {
      void this.modalService.clearModal();
      if (!redirectTo) void this.router.navigateByUrl('cadastrar');
      else if (!this.layoutUtilsService.isDesktop()) void this.router.navigateByUrl(redirectTo);
      resposta$.next(atendido);
      resposta$.complete();
    });
    this.modalService.closeClick.pipe(take(1)).subscribe(() => {
      this.cepFacade.cepReset();
      resposta$.complete();
    });
  }
}
