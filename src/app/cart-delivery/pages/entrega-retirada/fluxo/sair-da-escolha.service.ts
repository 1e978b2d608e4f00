import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectInFront } from '@app/core/navigation/in-front';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/**
 * Leaves the delivery page once the choice is applied. On the website the page stays open, unless `redirectTo` or
 * "Continuar comprando" asks for another page.
 */
@Injectable()
export class SairDaEscolhaService {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  readonly isInFront = injectInFront();
  /** The page that opens after the next confirmation, from the query parameter `redirectTo`. */
  redirectTo: string | null = null;
  irAsCompras = false;
  /** True while the page closes. Presses are ignored then, because a second press would go back two pages. */
  readonly saindo = signal(false);

  entrar(redirectTo: string | null): void {
    this.redirectTo = redirectTo;
    this.saindo.set(false);
  }

  /**
   * Confirms the selected store, and leaves the page. If a press on "+" opened the page, the product now goes into the
   * cart.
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
    // Going back may open this same page, if the history contains it twice. Reset `saindo` in this case: otherwise the
    // page would ignore all presses.
    this.goBackService.settled$.subscribe(() => {
      if (/^\/entrega-retirada(\?|$)/.test(this.router.url)) this.saindo.set(false);
    });
  }
}
