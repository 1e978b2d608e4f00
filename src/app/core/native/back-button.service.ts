import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { App } from '@capacitor/app';
import { GoBackService } from '@app/core/device/go-back.service';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';

/** What the phone's back button does. */
@Injectable({ providedIn: 'root' })
export class BackButtonService {
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly codeScannerService = inject(CodeScannerService);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);

  private readonly routeHandler = new Map<string, () => void>();

  async registerListener(): Promise<void> {
    await App.addListener('backButton', () => this.onBackButton());
  }

  onBackButton(): void {
    const path = this.getCurrentRoute();
    const handler = this.routeHandler.get(path);

    if (this.codeScannerService.isScanning()) void this.codeScannerService.exitScan();
    // What the customer may not close swallows the press.
    else if (this.dialogService.isOpened()) this.dialogService.clearIfAllowed();
    else if (this.modalService.isOpened()) this.modalService.clearIfAllowed();
    else if (path === '/home' || path === '/loja') this.exitApp();
    else if (handler) handler();
    else this.goBackService.goBack();
  }

  /** Without its query. */
  getCurrentRoute(): string {
    return this.router.url.replace(/\?.*/, '');
  }

  /** One handler for each path; the last one counts. */
  addRouteHandler(path: string, handler: () => void): void {
    this.routeHandler.set(path, handler);
  }

  removeRouteHandler(path: string): void {
    this.routeHandler.delete(path);
  }

  private exitApp(): void {
    // A browser refuses: its tab is no app.
    App.exitApp().catch(() => undefined);
  }
}
