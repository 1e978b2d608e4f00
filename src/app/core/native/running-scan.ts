import { Injectable, signal } from '@angular/core';

/** How to stop the running scan, or null. Apart from `CodeScannerService`, whose code is fetched with the first scan. */
@Injectable({ providedIn: 'root' })
export class RunningScan {
  readonly exit = signal<(() => Promise<void>) | null>(null);
}
