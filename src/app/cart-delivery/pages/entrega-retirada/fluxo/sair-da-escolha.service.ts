import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectInFront } from '@app/core/navigation/in-front';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** Leaves the delivery page once the choice is applied. The website stays on it, unless another page has to follow. */
@Injectable()
export class SairDaEscolhaService {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  readonly isInFront = injectInFront();
  /** From the query parameter `redirectTo`: the page that opens after the next confirmation. */
  redirectTo: string | null = null;
  /** The confirmation in progress comes from "Continuar comprando": the shop opens after it. */
  irAsCompras = false;
  /** The page is being left: another press would go back two pages. */
  readonly saindo = signal(false);

  entrar(redirectTo: string | null): void {
    this.redirectTo = redirectTo;
    this.saindo.set(false);
  }

  /**
   * Confirms the selected store, and leaves the page. A product that waits for this choice then goes into the cart.
   */
  confirmar(): void {
    this.cdFacade.confirmarCd();
    this.sair();
  }

  /** Leaves the page, unless the customer has already left it while the cart was moving to another store. */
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
