import { computed, DOCUMENT, inject, Injectable } from '@angular/core';
import { BarcodeFormat, BarcodeScanner } from '@capacitor-mlkit/barcode-scanning';
import { Capacitor } from '@capacitor/core';
import { ignoreElements, lastValueFrom, ReplaySubject, Subject, take } from 'rxjs';
import { RunningScan } from '@app/core/native/running-scan';
import { DialogService } from '@app/core/overlays/dialog.service';

/**
 * The CSS class that `<body>` has during a scan. The style sheets then hide the pages, because the camera's picture
 * lies behind them.
 */
const scannerActive = 'scanner-active';

@Injectable({ providedIn: 'root' })
export class CodeScannerService {
  private readonly dialogService = inject(DialogService);
  private readonly document = inject(DOCUMENT);
  private readonly exited = new Subject<void>();

  private readonly runningScan = inject(RunningScan);
  readonly isScanning = computed(() => Boolean(this.runningScan.exit()));

  /**
   * Asks for permission to use the camera. If the customer refuses, opens a dialog with a button to the phone's
   * settings.
   */
  async checkPermission(): Promise<boolean> {
    const { camera } = await BarcodeScanner.requestPermissions();
    if (camera === 'granted') return true;

    this.dialogService
      .perguntar({
        title: 'Permissão necessária',
        subTitle: 'Precisamos da sua permissão para usar a câmera para escanear códigos',
        showCloseButton: true,
        buttonConfirmText: 'Configurações',
      })
      .subscribe(() => {
        // Ignore the failure in a browser, where `openSettings` doesn't work.
        BarcodeScanner.openSettings().catch(() => undefined);
      });
    return false;
  }

  async prepareScan(): Promise<boolean> {
    if (!(await this.checkPermission())) return false;
    const { body } = this.document;
    body.classList.add(scannerActive);
    this.runningScan.exit.set(() => this.exitScan());
    // Make the page transparent. On a phone, the camera's picture lies behind the page, whose background would hide it.
    body.style.background = 'transparent';
    return true;
  }

  /**
   * Returns the text of a barcode. Returns an empty text if the customer leaves the scan or refuses the use of the
   * camera. Fails if the scanner reports an error.
   */
  scanBarcode(): Promise<string> {
    const { Ean8, Ean13, Code39, Code93, Code128 } = BarcodeFormat;
    return this.scan([Ean8, Ean13, Code39, Code93, Code128]);
  }

  scanQRCode(): Promise<string> {
    return this.scan([BarcodeFormat.QrCode]);
  }

  async exitScan(): Promise<void> {
    const { body } = this.document;
    body.classList.remove(scannerActive);
    this.runningScan.exit.set(null);
    body.style.background = '';
    this.exited.next();
    await BarcodeScanner.removeAllListeners();
    // Ignore the failure: `stopScan` fails if no scan was running.
    await BarcodeScanner.stopScan().catch(() => undefined);
  }

  private async scan(formats: BarcodeFormat[]): Promise<string> {
    if (!(await this.prepareScan())) return '';

    const code = new ReplaySubject<string>(1);
    this.exited.pipe(take(1), ignoreElements()).subscribe(code);
    const picture = Capacitor.isNativePlatform() ? null : this.showPicture();
    try {
      await BarcodeScanner.addListener('barcodesScanned', ({ barcodes }) => {
        const text = barcodes[0]?.rawValue;
        if (!text) return;
        code.next(text);
        code.complete();
      });
      await BarcodeScanner.addListener('scanError', ({ message }) => code.error(new Error(message)));
      await BarcodeScanner.startScan({ formats, ...(picture && { videoElement: picture }) });
      return await lastValueFrom(code, { defaultValue: '' });
    } finally {
      picture?.remove();
      // Stop the scan even if the customer has already left it, because the camera may have started after that.
      await this.exitScan();
    }
  }

  /**
   * Adds the element that shows the camera's picture in a browser. Phones show the picture behind the page, without an
   * element.
   */
  private showPicture(): HTMLVideoElement {
    const video = this.document.createElement('video');
    video.muted = true;
    video.playsInline = true;
    video.style.cssText = 'position: fixed; inset: 0; z-index: -1; width: 100%; height: 100%; object-fit: cover';
    this.document.body.append(video);
    return video;
  }
}
