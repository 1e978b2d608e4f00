import { Location } from '@angular/common';
import { DestroyRef, inject, Injectable } from '@angular/core';

/** Tells a page that the customer came to it through the history, not by the router. */
@Injectable({ providedIn: 'root' })
export class LocationChangeService {
  private readonly routeHandler = new Map<string, () => void>();

  constructor() {
    const subscription = inject(Location).subscribe(({ url }) => {
      const path = url?.split('?')[0];
      if (path !== undefined) this.routeHandler.get(path)?.();
    });
    inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
  }

  /** One handler for each path (without query); the last one counts. */
  addRouteHandler(path: string, handler: () => void): void {
    this.routeHandler.set(path, handler);
  }

  removeRouteHandler(path: string): void {
    this.routeHandler.delete(path);
  }
}
