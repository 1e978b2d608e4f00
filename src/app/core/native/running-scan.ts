import { Injectable, signal } from '@angular/core';

/** All that the start knows of the camera: whether it reads codes now, and how it stops. The rest comes with a scan. */
@Injectable({ providedIn: 'root' })
export class RunningScan {
  readonly exit = signal<(() => Promise<void>) | null>(null);
}
