import { NgComponentOutlet } from '@angular/common';
import {
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  signal,
  type Type,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonApp, IonRouterOutlet } from '@ionic/angular';
import { filter, merge, startWith, Subject, switchMap } from 'rxjs';
import { avisarDeVolta, deVoltaSemDemora$ } from '@app/core/device/de-volta';
import { NetworkService } from '@app/core/device/network.service';
import { onResume } from '@app/core/device/on-resume';
import { RunningScan } from '@app/core/native/running-scan';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { EntregaRetiradaUtilsService } from '@app/core/shared/entrega-retirada-utils.service';
import { ThemeService } from '@app/core/theme/theme.service';
import { PaginasGuardadasService } from '@app/shell/layout/paginas-guardadas.service';
import { BottomNavigationModule } from '@app/shell/navigation-bar/bottom-navigation.module';
import { LayoutStore } from '@app/state/base/layout.store';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { LoadingModule } from '@app/ui-kit/loading/loading.module';
import { SemConexaoModule } from '@app/ui-kit/sem-conexao/sem-conexao.module';

/** Contains the pages, the bottom navigation, and all that can cover the pages, such as the loading overlay. */
@Component({
  selector: 'qor-layout-container',
  imports: [BottomNavigationModule, IonApp, IonRouterOutlet, LoadingModule, NgComponentOutlet, SemConexaoModule],
  templateUrl: './layout.container.html',
  styleUrl: './layout.container.scss',
})
export class LayoutContainerComponent {
  private readonly networkService = inject(NetworkService);
  private readonly outlet = viewChild.required(IonRouterOutlet);

  protected readonly theme = inject(ThemeService);
  protected readonly showBottomNavigation = toSignal(inject(LayoutStore).isVisible$);
  private readonly qtdItens = toSignal(inject(CarrinhoFacade).qtdItensCarrinho$);
  private readonly compraAberta = toSignal(inject(CompraEmProcessoProviderFacade).compraGuardada$);
  /**
   * The number on the cart's tab. 0 while a purchase is open, because the purchase has taken the cart's products along.
   */
  protected readonly qtdItensCarrinho = computed(() => (this.compraAberta() ? 0 : this.qtdItens()));
  protected readonly isLoading = toSignal(inject(LoadingFacade).isLoading$);
  protected readonly textLoading = toSignal(inject(LoadingFacade).textLoading$);
  /** The component that is shown while the customer scans a code. Null until the first scan loads this component. */
  protected readonly scannerArea = signal<Type<unknown> | null>(null);
  protected readonly noConnection = signal(false);
  /** Covers the pages without a connection. */
  private readonly cover = viewChild('cover', { read: ElementRef<HTMLElement> });
  /** What has lost the focus to the cover, and gets it back afterwards. */
  private beneath: HTMLElement | null = null;

  constructor() {
    const router = inject(Router);
    inject(EntregaRetiradaUtilsService)
      .openModalEntregaRetirada$.pipe(takeUntilDestroyed())
      .subscribe(() => void router.navigateByUrl('/entrega-retirada'));

    injectNavigationEnd().pipe(takeUntilDestroyed()).subscribe(avisarDeVolta);

    afterRenderEffect(() => {
      if (this.cover()) return this.takeFocus();
      if (document.activeElement === document.body) this.beneath?.focus({ preventScroll: true });
      this.beneath = null;
    });

    // Without this line, the phone's back button would change the page beneath the no-connection screen.
    OpenOverlays.register(this.noConnection, () => undefined);

    const paginasGuardadas = inject(PaginasGuardadasService);
    effect(() => paginasGuardadas.guardar(this.outlet()));

    const runningScan = inject(RunningScan);
    effect(async () => {
      if (!runningScan.exit() || this.scannerArea()) return;
      // If the component can't be loaded, the customer can still end the scan with the phone's back button.
      const code = await import('@app/shell/layout/code-scanner-area.component').catch(console.error);
      if (code) this.scannerArea.set(code.CodeScannerAreaComponent);
    });

    this.followConnection();
  }

  /** Moves the focus to the cover, but leaves it in a field, so that what is typed at this moment isn't lost. */
  protected takeFocus(): void {
    const cover = this.cover()?.nativeElement;
    const beneath = document.querySelector<HTMLElement>('ion-app :focus:not(:read-write)');
    if (!cover || !beneath) return;
    this.beneath ??= beneath; // the Tab key may reach other buttons beneath the cover
    cover.focus();
  }

  private followConnection(): void {
    const changes$ = new Subject<void>();
    // While the pages are covered, keep asking: a device that is wrong about its network reports no change.
    merge(changes$, deVoltaSemDemora$.pipe(filter(() => this.noConnection())))
      .pipe(
        startWith(undefined),
        // If the device can't tell whether there is a connection, keep the present value until the network changes.
        switchMap(() => this.networkService.isNotConnection().catch(() => this.noConnection())),
        takeUntilDestroyed(),
      )
      .subscribe((isNotConnection) => {
        const isBack = this.noConnection() && !isNotConnection;
        this.noConnection.set(isNotConnection);
        if (isBack) avisarDeVolta();
      });
    onResume(() => changes$.next());
    const listener = this.networkService.addListener('networkStatusChange', () => changes$.next());
    inject(DestroyRef).onDestroy(async () => (await listener).remove());
  }
}
