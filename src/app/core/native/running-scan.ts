import { Injectable, signal } from '@angular/core';

/**
 * Holds the function that stops the running scan of a barcode or QR code; null if no scan is running. Keep this out of
 * `CodeScannerService`, whose code is loaded only when a scan begins.
 */
@Injectable({ providedIn: 'root' })
export class RunningScan {
  readonly exit = signal<(() => Promise<void>) | null>(null);
}
