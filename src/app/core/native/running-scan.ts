import { Injectable, signal } from '@angular/core';

/**
 * The function that stops the running scan; null if no scan runs. Not part of `CodeScannerService`, whose code is
 * loaded only with the first scan.
 */
@Injectable({ providedIn: 'root' })
export class RunningScan {
  readonly exit = signal<(() => Promise<void>) | null>(null);
}
