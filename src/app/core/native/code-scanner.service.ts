import { Injectable } from '@angular/core';

/** The camera as a reader of barcodes and QR codes. */
@Injectable({ providedIn: 'root' })
export class CodeScannerService {
  /** Asks for the camera where needed; a refusal opens a dialog that leads to the app's settings. */
  checkPermission(): Promise<boolean> {
    throw new Error('The code scanner is not built yet');
  }

  prepareScan(): Promise<boolean> {
    throw new Error('The code scanner is not built yet');
  }

  /** The code's text; empty when nothing was read or the camera was refused. Fails when the scanner fails. */
  scanBarcode(): Promise<string> {
    throw new Error('The code scanner is not built yet');
  }

  /** Answers like `scanBarcode`. */
  scanQRCode(): Promise<string> {
    throw new Error('The code scanner is not built yet');
  }

  exitScan(): Promise<void> {
    throw new Error('The code scanner is not built yet');
  }

  isScanning(): boolean {
    throw new Error('The code scanner is not built yet');
  }
}
