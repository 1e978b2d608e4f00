import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { GoBackService } from '@app/core/device/go-back.service';
import { GoOnService } from '@app/core/device/go-on.service';
import { injectInFront } from '@app/core/device/in-front';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { SaidaDaPaginaService } from '@app/core/device/saida-da-pagina.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The way out of the page once the choice is in force: a phone leads back by itself, a wide page stays. */
@Injectable()
export class SairDaEscolhaService {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly goOnService = inject(GoOnService);
  private readonly saidaDaPagina = inject(SaidaDaPaginaService);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  readonly isInFront = injectInFront();
  /** Where the page was asked to lead to, once. */
  redirectTo: string | null = null;
  /** A second press would lead on twice. */
  readonly saindo = signal(false);

  entrar(redirectTo: string | null): void {
    this.redirectTo = redirectTo;
    this.saindo.set(false);
  }

  /** The centre is confirmed as it is, which lets a waiting change of the cart go on. */
  confirmar(): void {
    this.cdFacade.confirmarCd();
    this.sair();
  }

  /** Whoever has left while the cart moved stays where they are. */
  sair(): void {
    if (!this.isInFront()) return;
    const { redirectTo } = this;
    this.redirectTo = null;
    if (redirectTo === null && this.isSite) return;
    this.saindo.set(true);
    this.saidaDaPagina.sair(() => {
      if (redirectTo === null) this.goBackService.goBack();
      else this.goOnService.goOn(`/${redirectTo.replace(/^\/+/, '')}`);
    });
    // What lies behind may be this very page.
    this.saidaDaPagina.terminou$.subscribe(() => {
      if (/^\/entrega-retirada(\?|$)/.test(this.router.url)) this.saindo.set(false);
    });
  }
}
