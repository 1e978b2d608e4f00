import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { IsApp } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { InAppBrowser } from '@app/core/native/in-app-browser';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

export interface IframeOptions {
  /** False when left out. */
  isLoginRequired?: boolean;
  /** Opens the app's own page for this outside page, not the in-app browser. */
  iframeId?: number | null;
  /** True when left out. */
  navigateHomeOnClose?: boolean;
}

/** Outside pages, inside the phone app or beside the shop. */
@Injectable({ providedIn: 'root' })
export class IframeService {
  private readonly isApp = inject(IsApp);
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly dialogService = inject(DialogService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);

  private readonly iframeDefaultOptions = { isLoginRequired: false, iframeId: null, navigateHomeOnClose: true };

  /** Whether the end of the in-app browser leads home; a deep link clears it. */
  navigateHome = false;

  /** Does nothing with an address that isn't http or https. */
  async open(url: string | null | undefined, options: IframeOptions = {}): Promise<void> {
    const { isLoginRequired, iframeId, navigateHomeOnClose } = { ...this.iframeDefaultOptions, ...options };

    const address = url && /^https?:\/\//i.test(url) ? url : null;
    if (!iframeId && !address) return;
    // In a browser the outside page gets a tab of its own.
    if (!iframeId && !this.isApp) return void window.open(address ?? '', '_blank', 'noopener');
    if (iframeId && isLoginRequired && !this.clienteTokenService.getToken()) return this.showDialog(iframeId);

    this.navigateHome = navigateHomeOnClose;
    if (navigateHomeOnClose) await this.navigateHomeOnClose();

    if (iframeId) await this.router.navigate(['/iframe', iframeId]);
    else if (address) await InAppBrowser.open({ url: address });
  }

  showDialog(iframeId: number): void {
    this.dialogService
      .perguntar({
        title: 'Você precisa estar logado',
        subTitle: 'Por favor, faça login com o seu usuário para entrar nessa tela.',
        buttonConfirmText: 'Ok',
      })
      .subscribe((confirmed) => {
        if (confirmed) void this.router.navigate(['/login'], { queryParams: { redirectTo: `iframe/${iframeId}` } });
      });
  }

  /** Listens for the end of the in-app browser. */
  async navigateHomeOnClose(): Promise<void> {
    // An earlier page may have left its listener: the cart would be loaded once for each.
    await InAppBrowser.removeAllListeners();
    await InAppBrowser.addListener('browserFinished', () => {
      this.redirectToHome();
      this.updateCart();
    });
  }

  updateCart(): void {
    this.carrinhoFacade.getCarrinho();
    this.carrinhoItensFacade.getItensCarrinho();
  }

  redirectToHome(): void {
    if (!this.navigateHome) return;
    this.navigateHome = false;
    void InAppBrowser.removeAllListeners();
    void this.router.navigateByUrl('/');
  }

  /** Resolves once the in-app browser is closed. */
  async close(): Promise<void> {
    await InAppBrowser.removeAllListeners();
    this.updateCart();
    // An iPhone fails here when no browser is open.
    await InAppBrowser.close().catch(() => undefined);
  }
}
