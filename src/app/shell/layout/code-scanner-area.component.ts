/*
 * Draws a title bar with a back button, a red line and a hint over the whole window, inside the
 * safe area. It holds no state of the scan: its styles keep it hidden until the body has the class
 * `scanner-active`, so creating the component early shows nothing. The button's click goes through
 * `exitScanner` to the scanner service.
 */
import { Component, inject } from '@angular/core';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Lies over the camera's picture while the customer scans a barcode or QR code. */
@Component({
  selector: 'qor-code-scanner-area',
  imports: [ButtonsModule, ScreenTitleModule],
  template: `
    <qor-screen-title isShowDesktop title="Leitor" customActions>
      <qor-button-icon-rounded type="outline" aria-label="Voltar" (btnClick)="exitScanner()">
        <i class="icon icon-arrow_back qor-color-secondary-main"></i>
      </qor-button-icon-rounded>
    </qor-screen-title>
    <div class="line"></div>
    <p>Alinhe o código com a região para ser lido</p>
  `,
  styles: `
    :host {
      display: none;
    }

    :host-context(body.scanner-active) {
      position: fixed;
      /* An iPhone keeps the touches on its status bar for itself: the button "Voltar" must stand below the bar. */
      inset: env(safe-area-inset-top) env(safe-area-inset-right) env(safe-area-inset-bottom) env(safe-area-inset-left);
      display: flex;
      flex-direction: column;
      /* Places the title bar, which is fixed, within this area instead of the window. */
      contain: layout;
    }

    .line {
      width: 100%;
      margin: auto 0;
      border-top: 2px solid red;
    }

    p {
      padding: 16px;
      background: var(--qor-color-app-background-main, #fff);
      text-align: center;
    }
  `,
})
export class CodeScannerAreaComponent {
  private readonly codeScannerService = inject(CodeScannerService);

  /**
   * Only asks the service to end the scan and doesn't wait for it. The area isn't hidden here: it
   * disappears when the body loses its class.
   */
  protected exitScanner(): void {
    void this.codeScannerService.exitScan();
  }
}
