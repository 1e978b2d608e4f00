import { DestroyRef, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { App } from '@capacitor/app';
import { RunningScan } from '@app/core/native/running-scan';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';

@Injectable({ providedIn: 'root' })
export class BackButtonService {
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly runningScan = inject(RunningScan);
  private readonly overlaysService = inject(OverlaysService);

  private readonly routeHandler = new Map<string, () => void>();

  async registerListener(): Promise<void> {
    await App.addListener('backButton', () => this.onBackButton());
  }

  onBackButton(): void {
    const exitScan = this.runningScan.exit();
    if (exitScan) return void exitScan();
    if (this.overlaysService.dismissUppermost()) return;

    const path = this.getCurrentRoute();
    const handler = this.routeHandler.get(path);
    if (path === '/home' || path === '/loja') this.exitApp();
    else if (handler) handler();
    else this.goBackService.stepBack();
  }

  getCurrentRoute(): string {
    return this.router.url.replace(/\?.*/, '');
  }

  /**
   * Sets what the phone's back button does on the page with this path, instead of going back. Use this in the page's
   * constructor: the handler is removed when the page is destroyed.
   */
  addRouteHandler(path: string, handler: () => void): void {
    this.routeHandler.set(path, handler);
    inject(DestroyRef).onDestroy(() => this.removeRouteHandler(path, handler));
  }

  private removeRouteHandler(path: string, handler: () => void): void {
    // A new page with the same path may be open already: keep its handler.
    if (this.routeHandler.get(path) === handler) this.routeHandler.delete(path);
  }

  private exitApp(): void {
    // Ignore the failure in a browser, where `exitApp` doesn't work.
    App.exitApp().catch(() => undefined);
  }
}
