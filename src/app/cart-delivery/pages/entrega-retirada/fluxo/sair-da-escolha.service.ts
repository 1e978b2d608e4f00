import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectInFront } from '@app/core/navigation/in-front';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** Leaves the page once the choice is applied. The wide page stays open, unless another page is to follow. */
@Injectable()
export class SairDaEscolhaService {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  readonly isInFront = injectInFront();
  /** The query parameter `redirectTo`: where the next confirmation leads. */
  redirectTo: string | null = null;
  /** The confirmation in progress comes from "Continuar comprando". */
  irAsCompras = false;
  /** The page is being left: another press would go back two pages. */
  readonly saindo = signal(false);

  entrar(redirectTo: string | null): void {
    this.redirectTo = redirectTo;
    this.saindo.set(false);
  }

  /** Confirms the selected store, which also lets a product that waits for the choice into the cart. */
  confirmar(): void {
    this.cdFacade.confirmarCd();
    this.sair();
  }

  /** Does nothing if the customer has left the page while the cart moved. */
  sair(): void {
    if (!this.isInFront()) return;
    const redirectTo = this.redirectTo ?? (this.irAsCompras ? 'loja' : null);
    this.redirectTo = null;
    if (redirectTo === null && this.isSite) return;
    this.saindo.set(true);
    if (redirectTo === null) this.goBackService.goBack();
    else this.goBackService.goOn(`/${redirectTo.replace(/^\/+/, '')}`);
    // The previous page in the history may be this same page: then its buttons have to work again.
    this.goBackService.settled$.subscribe(() => {
      if (/^\/entrega-retirada(\?|$)/.test(this.router.url)) this.saindo.set(false);
    });
  }
}
