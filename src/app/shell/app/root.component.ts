import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationSkipped,
  NavigationStart,
  Router,
  RouterOutlet,
} from '@angular/router';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { SplashScreen } from '@capacitor/splash-screen';
import { NavController, Platform } from '@ionic/angular';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { NetworkService } from '@app/core/device/network.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { Plataforma } from '@app/core/models/tabelas/plataforma';
import { BackButtonService } from '@app/core/native/back-button.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { semPagina } from '@app/core/navigation/sem-pagina';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { AppRouteReuseStrategy } from '@app/shell/app/app-route-reuse-strategy';
import { MissingPagesService } from '@app/shell/app/missing-pages.service';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { DispositivoService } from '@app/state/catalogue-customer/notificacao/dispositivo.service';
import { endedLogins } from '@app/state/ended-logins';

/** Contains all pages, and listens for links from outside, the phone's back button, the network and logouts. */
@Component({ selector: 'qor-root', imports: [RouterOutlet], template: '<router-outlet />' })
export class RootComponent {
  private readonly environment = inject(ENVIRONMENT);
  private readonly router = inject(Router);
  private readonly navController = inject(NavController);
  private readonly backButtonService = inject(BackButtonService);
  private readonly iframeService = inject(IframeService);
  private readonly networkService = inject(NetworkService);
  private readonly routeReuseStrategy = inject(AppRouteReuseStrategy);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);
  private readonly overlaysService = inject(OverlaysService);
  private readonly goBackService = inject(GoBackService);
  private readonly departamentosFacade = inject(ClassificacaoMercadologicaFacade);

  constructor() {
    void this.initializeApp();

    endedLogins()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.startAnew());
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      // The browser's back button closes dialogs and modals. If the app itself goes back, dialogs and modals stay open.
      if (event instanceof NavigationStart && this.goBackService.isBrowserButton) this.overlaysService.clearIfAllowed();
      if (event instanceof NavigationEnd) this.routeReuseStrategy.startsAnew = false;
      // After a logout, the requested page must be created again, even if its URL is already open.
      if (event instanceof NavigationSkipped && this.routeReuseStrategy.startsAnew) {
        void this.router.navigateByUrl(event.url, { onSameUrlNavigation: 'reload' });
      }
      // Create the shop's home anew whenever the customer returns to it. For that, the page after the home starts a new
      // stack in Ionic's outlet, which removes the home.
      if (event instanceof NavigationEnd && event.url.startsWith('/loja'))
        this.navController.setDirection('root', true);
      if (event instanceof NavigationCancel && event.code === NavigationCancellationCode.GuardRejected) {
        this.leaveNoBlankPage();
      }
    });
    inject(MissingPagesService).watch();

    // Switches off Ionic's reaction to the phone's back button: `BackButtonService` alone handles this button.
    inject(Platform).backButton.subscribeWithPriority(0, () => undefined);

    this.departamentosFacade.loadArvore();
    inject(DispositivoService).conectar();
  }

  async initializeApp(): Promise<void> {
    void SplashScreen.hide();
    await App.addListener('appUrlOpen', ({ url }) => {
      this.handleURLOpen(url).catch(() => undefined); // ignore a link that isn't a valid URL
    });
    await this.backButtonService.registerListener();
    await App.addListener('resume', avisarDeVolta);
    // After a gap of the network, `LayoutContainerComponent` calls `avisarDeVolta`, too: a device that is wrong about its
    // network reports no change.
    await this.networkService.addListener('networkStatusChange', ({ connected }) => connected && avisarDeVolta());
  }

  /** Opens a link from outside the app. Without a connection, ignores the link if a page is already open. */
  async handleURLOpen(url: string): Promise<void> {
    const { domainKey } = this.environment;
    const before = url.startsWith('http') && domainKey ? domainKey : ':/';
    // Cut the link only where `before` occurs first: the query may contain the domain again, as in "?utm_source=…".
    const route = url.split(before).slice(1).join(before);
    if (!route) return;

    this.iframeService.navigateHome = false;
    if (Capacitor.getPlatform() === Plataforma.IOS) void this.iframeService.close();
    const isNotConnection = await this.networkService.isNotConnection().catch(() => true);
    if (isNotConnection && !semPagina(this.router)) return;
    this.overlaysService.clearIfAllowed();
    const aberta = this.router.navigateByUrl(route);
    // Retry failed requests, but only after the navigation to `route` has begun. Otherwise the page "/sem-conexao", if
    // it is open, would open the page that couldn't be loaded before.
    avisarDeVolta();
    await aberta;
  }

  /** Removes the former customer's pages, dialogs and modals after a logout. */
  private startAnew(): void {
    this.routeReuseStrategy.startsAnew = true;
    this.dialogService.clearAll();
    void this.modalService.clearModal();
    this.departamentosFacade.loadArvore();
  }

  /** Opens the start page if a guard has refused the first page without a redirect. */
  private leaveNoBlankPage(): void {
    setTimeout(() => {
      if (!semPagina(this.router) || this.router.currentNavigation()) return;
      void this.router.navigateByUrl('/', { onSameUrlNavigation: 'reload' });
    });
  }
}
