import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { IsApp } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { InAppBrowser } from '@app/core/native/in-app-browser';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

export interface IframeOptions {
  isLoginRequired?: boolean;
  /** The id of an outside page that opens within a page of the app, not in the in-app browser. */
  iframeId?: number | null;
  navigateHomeOnClose?: boolean;
}

/** Only http and https are accepted: any other URL could run code within the app. */
export const isWebAddress = (url: string | null | undefined): url is string => /^https?:\/\//i.test(url ?? '');

/** Opens outside pages: in the in-app browser of a phone, in a browser tab, or within a page of the app. */
@Injectable({ providedIn: 'root' })
export class IframeService {
  private readonly isApp = inject(IsApp);
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly dialogService = inject(DialogService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);

  private readonly iframeDefaultOptions = { isLoginRequired: false, iframeId: null, navigateHomeOnClose: true };

  /**
   * True if the start page opens when the customer closes the in-app browser. Set to false when a link from outside
   * opens the app.
   */
  navigateHome = false;

  /** Opens an outside page, by `iframeId` or else by its URL. Ignores a URL that isn't http or https. */
  async open(url: string | null | undefined, options: IframeOptions = {}): Promise<void> {
    const { isLoginRequired, iframeId, navigateHomeOnClose } = { ...this.iframeDefaultOptions, ...options };

    const address = isWebAddress(url) ? url : null;
    if (!iframeId && !address) return;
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

  async navigateHomeOnClose(): Promise<void> {
    // Remove earlier listeners: each of them would read the cart once more.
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

  async close(): Promise<void> {
    await InAppBrowser.removeAllListeners();
    this.updateCart();
    // This call fails on an iPhone if no in-app browser is open.
    await InAppBrowser.close().catch(() => undefined);
  }
}
